import { getAppStore } from "#www/state/app-store.ts";
import { type ComposeEntry, composeActions } from "#www/state/slices/compose.ts";
import { storeMeta } from "#www/state/toolkit/store-meta.ts";

const commitDelay = 10000;

export interface ComposeController {
  /** Brings what stands in the editor into the store. */
  saveDraft(): void;
}

/** Turns what was written into a draft, a while after the last change or when the page goes. */
export class DraftCommitController {
  private readonly controllers = new Map<string, ComposeController>();
  private readonly timers = new Map<string, ReturnType<typeof setTimeout>>();

  /** Gives what takes the composer out again; another may be in its place by then. */
  addController(chatId: string, controller: ComposeController): () => void {
    this.controllers.set(chatId, controller);
    return () => {
      if (this.controllers.get(chatId) === controller) this.controllers.delete(chatId);
    };
  }

  /** Resolves when every open composer has its text in the database. */
  saveDrafts(): Promise<void> {
    const { drafts } = storeMeta;
    if (this.controllers.size === 0) return Promise.resolve();
    return new Promise(resolve => {
      for (const chatId of this.controllers.keys()) {
        const commit = () => {
          drafts.delete(chatId);
          if (drafts.size === 0) resolve();
        };
        let isWriting = false;
        drafts.set(chatId, {
          pending: () => {
            isWriting = true;
          },
          release: () => {
            if (!isWriting) commit();
          },
          commit,
        });
      }
      for (const controller of this.controllers.values()) controller.saveDraft();
    });
  }

  onComposeChanged(chatId: string, _previous: ComposeEntry | undefined, next: ComposeEntry | undefined): void {
    if (next?.draftCommited) return;
    if (next?.draftDate) this.commitDraft(chatId);
    else this.cancelCommit(chatId);
  }

  commitDraft(chatId: string): void {
    this.cancelCommit(chatId);
    const commit = () => {
      this.timers.delete(chatId);
      getAppStore().dispatch(composeActions.commitDraft(chatId));
    };
    this.timers.set(chatId, setTimeout(commit, commitDelay));
  }

  cancelCommit(chatId: string): void {
    clearTimeout(this.timers.get(chatId));
    this.timers.delete(chatId);
  }
}

export const draftCommitController = new DraftCommitController();
