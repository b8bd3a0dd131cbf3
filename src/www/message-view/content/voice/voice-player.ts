/*
 * Holds the current audio element and publishes its state as a track. `toggle` starts, pauses or
 * resumes; events of the element then lead to `#setTrack`, which replaces the track and notifies
 * the subscribers.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { Signal } from "#shared/signal/signal.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";

export interface VoiceTrack {
  readonly src: string;
  readonly isPlaying: boolean;
  /** Seconds. */
  readonly time: number;
}

/** Plays one recording at a time, also when its message has been scrolled away. */
class VoicePlayer {
  /**
   * Replaced as a whole, so that subscribers can compare it by identity.
   */
  track: VoiceTrack | undefined;
  readonly #onChanged = new Signal();
  #audio: HTMLAudioElement | undefined;

  readonly subscribe = this.#onChanged.subscribe;

  toggle(src: string): void {
    if (this.track?.src !== src) this.#start(src);
    else if (this.track.isPlaying) this.#audio?.pause();
    else this.#play();
  }

  #start(src: string): void {
    this.#audio?.pause();
    const audio = new Audio(src);
    this.#audio = audio;
    const follow = () => {
      // A replaced element still fires its pause event afterwards; the check keeps that from
      // overwriting the new track.
      if (audio === this.#audio) this.#setTrack({ src, isPlaying: !audio.paused, time: audio.currentTime });
    };
    for (const event of ["play", "pause", "timeupdate"]) audio.addEventListener(event, follow);
    audio.addEventListener("ended", () => this.#setTrack(undefined));
    // Set before playing begins, so the button reacts while the sound still loads.
    this.#setTrack({ src, isPlaying: true, time: 0 });
    this.#play();
  }

  #play(): void {
    // Held in a constant because `#audio` may be another recording by the time the promise
    // rejects.
    const audio = this.#audio;
    audio?.play().catch((error: unknown) => {
      // Another recording was begun before this one could sound.
      if (audio !== this.#audio || (error as Error).name === "AbortError") return;
      logAppError(error, { sourceMethod: "VoicePlayer.play" });
      toastService.show(i18n("voice.playing_error"));
      this.#setTrack(undefined);
    });
  }

  #setTrack(track: VoiceTrack | undefined): void {
    this.track = track;
    this.#onChanged.dispatch();
  }
}

export const voicePlayer = new VoicePlayer();
