/*
 * Lists reasons for a complaint and sends the chosen one, about a single message or about a whole
 * chat. The presence of a timestamp bears on both which reasons are offered and which command is
 * dispatched. openReportDialog hands the target to the modals manager, which gets the dialog as a
 * component with its props.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { ReportReason } from "#shared/protocol/wire-enums.ts";
import { reportChat, reportMessage } from "#www/chats/commands/message-commands.ts";
import { isChannelId } from "#www/chats/model/chat-id.ts";
import { useAppDispatch } from "#www/state/store-hooks.ts";
import { ListItem } from "#www/uikit/kit/list-item/list-item.tsx";
import { ModalPanel } from "#www/uikit/kit/modal-panel/modal-panel.tsx";
import { modalsManager } from "#www/uikit/services/modals/modals-manager.ts";

const reasons = [
  { reason: ReportReason.SPAM, textKey: "chat.report.spam" },
  { reason: ReportReason.INAPPROPRIATE_CONTENT, textKey: "chat.report.inappropriate" },
];
/** Only what is published can violate a right. */
const publishedReasons = [...reasons, { reason: ReportReason.FOS, textKey: "chat.report.fos" }];

/** Without a timestamp the whole chat. */
interface ReportTarget {
  readonly chatId: string;
  readonly timestamp?: number | undefined;
}

/** Asks what is wrong with a message or a chat. */
function ReportDialog({ chatId, timestamp }: ReportTarget) {
  const dispatch = useAppDispatch();
  // A whole channel, reported without a timestamp, gets the two common reasons; the third is
  // offered just for a message in a channel.
  const isPublished = timestamp !== undefined && isChannelId(chatId);
  const report = (reason: ReportReason) => {
    // Closes before the command is sent, so the dialog neither waits for the outcome nor shows it.
    modalsManager.closeAllModals();
    // Compared with undefined, so a timestamp of 0 still means a message.
    const isChat = timestamp === undefined;
    void dispatch(isChat ? reportChat(chatId, reason) : reportMessage({ chatId, timestamp }, reason));
  };
  return (
    <ModalPanel
      title={i18n("common.report_message_dialog_header")}
      autoheight
      restrictWidth
      withoutBack
      showCloseOnMobile
      testTag="report-dialog"
    >
      {(isPublished ? publishedReasons : reasons).map(({ reason, textKey }) => (
        <ListItem key={reason} text={i18n(textKey)} lighterText ARIARole="button" onClick={() => report(reason)} />
      ))}
    </ModalPanel>
  );
}

export const openReportDialog = ({ chatId, timestamp }: ReportTarget): void =>
  modalsManager.open({
    component: ReportDialog,
    props: { chatId, timestamp },
    options: { notResponsive: true, autofocus: true },
  });
