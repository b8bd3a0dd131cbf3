/*
 * Checks in a real browser how a tooltip shares the Escape key with a layer around it. The key
 * must close the topmost thing alone, so the dialog hears the second press and not the first.
 */
import { expect, test, vi } from "vitest";
import { userEvent } from "vitest/browser";
import { useLayer } from "#www/uikit/services/layers/use-layer.ts";
import { mount, settle } from "#www/uikit/testing/mount.ts";
import { TooltipTrigger } from "./tooltip-trigger.tsx";

/**
 * Looks through the whole document because React Aria renders the tooltip in a portal, outside the
 * mounted host. Gives undefined when no tooltip is open.
 */
const tooltip = () => document.querySelector("[role=tooltip]")?.textContent;

function Dialog({ onClose }: { onClose: () => void }) {
  useLayer({ onEscape: onClose });
  return (
    <TooltipTrigger content="Everybody sees it">
      <button type="button">Name</button>
    </TooltipTrigger>
  );
}

test("keyboard focus shows the tooltip at once, and Escape closes it before the dialog", async () => {
  const onClose = vi.fn();
  mount(<Dialog onClose={onClose} />);
  await userEvent.tab();
  await settle();
  expect(tooltip()).toBe("Everybody sees it");
  await userEvent.keyboard("{Escape}");
  // Polls because the tooltip may still be in the page when the key press has resolved. The dialog
  // is checked only after it has gone.
  await expect.poll(() => tooltip()).toBeUndefined();
  expect(onClose).not.toHaveBeenCalled();
  await userEvent.keyboard("{Escape}");
  expect(onClose).toHaveBeenCalledOnce();
});
