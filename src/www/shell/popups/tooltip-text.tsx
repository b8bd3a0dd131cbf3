import { appBlock } from "#www/uikit/class-names/blocks.ts";

export const TooltipText = ({ text }: { text: string }) => (
  <div className={appBlock("tooltip")()} role="tooltip">
    {text}
  </div>
);
