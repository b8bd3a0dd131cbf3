/*
 * Shows a promotional title and description with links to both stores, inside the common
 * ZeroScreenFrame. The title goes in as the frame's text, so the description follows it as a
 * second paragraph of the same class.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { StoreLinkButton } from "./store-link-button.tsx";
import { ZeroScreenFrame } from "./zero-screen-frame.tsx";

const block = appBlock("zero-screen");

export const HalvoraPromoZeroScreen = (props: { googlePlayUrl: string; appStoreUrl: string }) => (
  <ZeroScreenFrame text={i18n("halvora_promo.title")}>
    <p className={block("text")}>{i18n("halvora_promo.description")}</p>
    <div className={block("download")}>
      <StoreLinkButton store="google-play" url={props.googlePlayUrl} />
      <StoreLinkButton store="appstore" url={props.appStoreUrl} />
    </div>
  </ZeroScreenFrame>
);
