import { i18n } from "#shared/i18n/i18n.ts";
import { ReportReason } from "#shared/protocol/wire-enums.ts";
import { reportMessage } from "#www/chats/commands/message-commands.ts";
import { isChannelId } from "#www/chats/model/chat-id.ts";
import type { MessageKey } from "#www/chats/model/message-record.ts";
import { useAppDispatch } from "#www/state/store-hooks.ts";
import { ListItem } from "#www/uikit/kit/list-item/list-item.tsx";
import { ModalPanel } from "#www/uikit/kit/modal-panel/modal-panel.tsx";
import { modalsManager } from "#www/uikit/services/modals/modals-manager.ts";

const reasons = [
  { reason: ReportReason.SPAM, textKey: "chat.report.spam" },
  { reason: ReportReason.INAPPROPRIATE_CONTENT, textKey: "chat.report.inappropriate" },
];
/** Only what is published can violate a right. */
const channelReasons = [...reasons, { reason: ReportReason.FOS, textKey: "chat.report.fos" }];

/** Asks what is wrong with a message. */
function ReportDialog({ chatId, timestamp }: MessageKey) {
  const dispatch = useAppDispatch();
  const report = (reason: ReportReason) => {
    modalsManager.closeAllModals();
    void dispatch(reportMessage({ chatId, timestamp }, reason));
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
      {(isChannelId(chatId) ? channelReasons : reasons).map(({ reason, textKey }) => (
        <ListItem key={reason} text={i18n(textKey)} lighterText ARIARole="button" onClick={() => report(reason)} />
      ))}
    </ModalPanel>
  );
}

export const openReportDialog = ({ chatId, timestamp }: MessageKey): void =>
  modalsManager.open({
    component: ReportDialog,
    props: { chatId, timestamp },
    options: { notResponsive: true, autofocus: true },
  });
