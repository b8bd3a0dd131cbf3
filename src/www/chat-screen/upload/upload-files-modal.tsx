/*
 * Leads chosen files to the send. `offerFiles` passes the phone check, filters the files, turns on
 * upload mode and opens the dialog, which keeps its own list and packs it anew at each render. The
 * packs go to `submitCompose` without the caption, which lives in the chat's compose state. During
 * a send the dialog reports itself held, and the opener then refuses to let it close.
 */
import { useState } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { canAttachImages, packFiles, takeSendableFiles } from "#www/chat-screen/composer/attach-files.ts";
import { takeReadableFiles } from "#www/chat-screen/window/dropped-files.ts";
import { scrollToLastMessage } from "#www/chats/commands/go-to-message.ts";
import { submitCompose } from "#www/chats/commands/submit-compose.ts";
import { ensurePhoneConfirmWithPhoneLink } from "#www/dialogs/phone-link/phone-gates.ts";
import { draftCommitController } from "#www/state/persistence/draft-commit-controller.ts";
import { composeActions } from "#www/state/slices/compose.ts";
import { useAppStore } from "#www/state/store-hooks.ts";
import type { AppThunk } from "#www/state/types.ts";
import { useViewControls } from "#www/uikit/contexts/view-controls.tsx";
import { ModalPanel } from "#www/uikit/kit/modal-panel/modal-panel.tsx";
import { modalsManager } from "#www/uikit/services/modals/modals-manager.ts";
import { UploadCompose } from "./upload-compose.tsx";
import { UploadPreview } from "./upload-preview.tsx";

interface UploadFilesProps {
  readonly chatId: string;
  readonly files: readonly File[];
  /** What is written behind the dialog would go with the words that are being sent, so it stays open meanwhile. */
  readonly onHold: (isHeld: boolean) => void;
}

/** Shows the files once more before they go, and takes the words that go with them. */
function UploadFilesContainer({ chatId, files: first, onHold }: UploadFilesProps) {
  const store = useAppStore();
  const { close } = useViewControls();
  // The prop gives only the first value; from then on files are added and removed in this state.
  const [files, setFiles] = useState(first);
  const [isSubmitting, setIsSubmitting] = useState(false);
  const pack = packFiles(files, canAttachImages(store.getState(), chatId));

  const add = (chosen: File[]) => {
    // Later files pass the same filter as the first ones. The updater form below keeps both
    // batches if two drops are read at nearly the same time.
    const more = takeSendableFiles(store.getState(), chatId, chosen);
    setFiles(current => [...current, ...more]);
  };
  const submit = () => {
    // Without this, submitting again during a send would hand over the same files twice.
    if (isSubmitting) return;
    setIsSubmitting(true);
    onHold(true);
    // Called with nothing it means success, with any defined value failure. After a failure the
    // dialog stays open with its files and can be submitted again. The hold is lifted before
    // `close()`, since `onBeforeClose` refuses as long as it is set.
    const finish = (error?: unknown) => {
      setIsSubmitting(false);
      onHold(false);
      if (error !== undefined) return;
      close();
      store.dispatch(scrollToLastMessage(chatId));
    };
    store.dispatch(submitCompose(chatId, pack.galleries, pack.files, finish));
  };
  return (
    <ModalPanel
      title={i18n("chat.send_file")}
      withoutBack
      autoheight
      loading={isSubmitting}
      testTag="modal-upload-files"
    >
      {/* biome-ignore lint/a11y/noStaticElementInteractions: files can be pasted and chosen as well */}
      <div
        onDragOver={event => event.preventDefault()}
        onDrop={event => {
          // Keeps the browser from dealing with the drop itself, for instance by opening the file
          // in place of the page.
          event.preventDefault();
          void takeReadableFiles(event.dataTransfer).then(add);
        }}
      >
        <UploadPreview
          {...pack}
          onCancel={isSubmitting ? undefined : file => setFiles(current => current.filter(other => other !== file))}
        />
        <UploadCompose chatId={chatId} onSelectFiles={add} onSubmit={submit} />
      </div>
    </ModalPanel>
  );
}

/** Asks before the files go, together with what has been written. */
export const offerFiles =
  (chatId: string, chosen: readonly File[]): AppThunk =>
  (dispatch, getState) => {
    // Handed to the phone check, which decides when it runs; the state is therefore read in here,
    // so the files are judged by what holds at that moment.
    const open = () => {
      const files = takeSendableFiles(getState(), chatId, chosen);
      // With nothing left to send, no dialog opens and upload mode stays off.
      if (files.length === 0) return;
      // The last words may still be in the field alone.
      void draftCommitController.saveDrafts();
      // Has to come before the dialog opens: the composer in it saves only while upload mode is
      // on.
      dispatch(composeActions.update({ chatId, uploadMode: true }));
      // Shared by two closures: `onHold` writes it and `onBeforeClose` reads its current value,
      // with no render needed between them.
      let isBusy = false;
      const onHold = (isHeld: boolean) => {
        isBusy = isHeld;
      };
      modalsManager.open({
        component: UploadFilesContainer,
        props: { files, chatId, onHold },
        keepMounted: true,
        onBeforeClose: (_isNested, proceed) => proceed(!isBusy),
        options: { fullscreen: false, autofocus: true, sourceAutofocusScope: chatId },
      });
    };
    dispatch(ensurePhoneConfirmWithPhoneLink(open, { chatId, source: "web_messenger__send_file" }));
  };
