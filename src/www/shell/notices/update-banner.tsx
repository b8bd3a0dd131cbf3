/*
 * Shows a line banner while the store holds an update version and the updatePanel flag is on. Its
 * button asks for the install over the app emitter, and closing it dispatches later() to the
 * store.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { AppChannel } from "#shared/ipc.ts";
import { appEmitter } from "#www/foundations/events/app-emitter.ts";
import { getStaticFlag } from "#www/foundations/flags/static-flags.ts";
import { LineBanner } from "#www/shell/status/line-banner.tsx";
import { updateActions } from "#www/state/slices/update.ts";
import { useAppDispatch, useAppSelector } from "#www/state/store-hooks.ts";

const install = () => appEmitter.emit("ipc", { type: AppChannel.QUIT_AND_INSTALL });

/** Offers the version that the main process has fetched. */
export function UpdateBanner() {
  const dispatch = useAppDispatch();
  const version = useAppSelector(state => state.update.version);
  // Both conditions are needed: a version without the flag leaves the banner hidden.
  return (
    <LineBanner
      visible={version !== undefined && Boolean(getStaticFlag("updatePanel"))}
      text={i18n("common.update_available")}
      buttonText={i18n("common.update_installer")}
      onClick={install}
      onClose={() => dispatch(updateActions.later())}
    />
  );
}
