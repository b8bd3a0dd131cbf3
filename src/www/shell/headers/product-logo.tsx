/*
 * Shows the product mark in the sidebar corner, as a button when there is somewhere to go and as a
 * plain span otherwise.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { getProductTitleKey } from "#www/foundations/page/environment.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { Pressable } from "#www/uikit/kit/pressable/pressable.tsx";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";
import { ProductMark } from "./product-mark.tsx";

const block = appBlock("logo-button");

export function ProductLogo({ onClick }: { onClick?: (() => void) | undefined }) {
  const mark = <ProductMark className={block("mark")} />;
  // Without a handler the mark must not take focus or look pressable, so no button is made. The
  // button below needs its own label, because the picture is hidden from assistive technology.
  if (!onClick) return <span className={block({ inactive: true })}>{mark}</span>;
  return (
    <Pressable onPress={onClick} uiLoggerScope="btn_logo">
      <button
        type="button"
        className={block()}
        tabIndex={TabIndexSlot.USER_STATUS}
        aria-label={i18n(getProductTitleKey())}
      >
        {mark}
      </button>
    </Pressable>
  );
}
