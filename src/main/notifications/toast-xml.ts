import { escapeHtmlChars } from "#shared/text/html-escaping.ts";

interface Toast {
  protocol: string;
  chatId: string;
  title: string;
  body: string;
  iconUrl: string | undefined;
  silent: boolean;
}

/** What Windows shows. A press on it opens the chat through the client's own scheme, also when the client is closed. */
export function buildToastXml({ protocol, chatId, title, body, iconUrl, silent }: Toast): string {
  const launch = `${protocol}://?target=chat&chatId=${encodeURIComponent(chatId)}`;
  const image = iconUrl && `<image placement="appLogoOverride" hint-crop="none" src="${escapeHtmlChars(iconUrl)}"/>`;
  return [
    '<?xml version="1.0" encoding="utf-8"?>',
    `<toast launch="${escapeHtmlChars(launch)}" activationType="protocol">`,
    '<visual><binding template="ToastGeneric">',
    `<text hint-maxLines="1">${escapeHtmlChars(title)}</text>`,
    `<text>${escapeHtmlChars(body)}</text>`,
    image ?? "",
    "</binding></visual>",
    `<audio silent="${silent}"/>`,
    "</toast>",
  ].join("");
}
