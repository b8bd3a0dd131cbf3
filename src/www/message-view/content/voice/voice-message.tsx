/*
 * Draws a voice recording with a play button, a histogram, the time left and any text that belongs
 * to it. Playback lives in the shared `voicePlayer`, and the component takes over the player's
 * track only when the source URL is its own. Presses go to the player, and the track it publishes
 * comes back as icon, progress and remaining time.
 */
import { useMemo, useSyncExternalStore } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import type { VoiceContent } from "#www/chats/model/message-content.ts";
import { getVoicePlayUrl } from "#www/content/files/file-urls.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import { formatDuration } from "#www/foundations/dates/format-duration.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { Pressable } from "#www/uikit/kit/pressable/pressable.tsx";
import { voicePlayer } from "./voice-player.ts";
import { drawWaveform, resampleLevels, unpackWaveform, waveformHeight } from "./voice-waveform.ts";
import "./voice-message.css";

const block = appBlock("voice-message");
const barCount = 60;
/**
 * Each bar takes 3 units of the view box, so 60 bars make 180.
 */
const width = barCount * 3;

/**
 * `atob` throws on text that is not valid base64; the message then still renders, with no waveform
 * data.
 */
function decode(waveform: string): string {
  try {
    return atob(waveform);
  } catch {
    return "";
  }
}

/** The loudness of the recording; what has been heard is stronger than the rest. */
function VoiceHistogram({ waveform = "", progress }: { waveform: string | undefined; progress: number }) {
  const path = useMemo(() => drawWaveform(resampleLevels(unpackWaveform(decode(waveform)), barCount)), [waveform]);
  return (
    <svg className="vesk-voice-histogram" viewBox={`0 0 ${width} ${waveformHeight}`} aria-hidden="true">
      <path d={path} opacity={progress > 0 ? 0.4 : 1} />
      {progress > 0 && <path d={path} style={{ clipPath: `inset(0 ${100 - progress * 100}% 0 0)` }} />}
    </svg>
  );
}

/** A recording to listen to, and what was understood of it. */
export function VoiceMessage({ voice }: { voice: VoiceContent }) {
  const src = getVoicePlayUrl(appConfig, voice.file_info);
  // Other recordings map to undefined in each snapshot, so their time updates do not render this
  // message again.
  const track = useSyncExternalStore(voicePlayer.subscribe, () =>
    voicePlayer.track?.src === src ? voicePlayer.track : undefined,
  );
  const seconds = voice.duration / 1000;
  // Without a track the full length is shown. At 1.8 of 4.5 seconds the progress is 0.4, so the
  // strong path is clipped by 60% from the right; a zero duration gives progress 0 without
  // dividing.
  const time = track?.time ?? 0;
  return (
    <div className={block()}>
      <div className={block("player")}>
        <Pressable onPress={() => voicePlayer.toggle(src)} uiLoggerScope="btn_play_voice">
          <button
            type="button"
            tabIndex={-1}
            className={block("button")}
            aria-label={i18n("voice.play")}
            aria-pressed={!!track?.isPlaying}
          >
            <SpriteIcon id={track?.isPlaying ? "pause-solid" : "play-solid"} size="sm" />
          </button>
        </Pressable>
        <VoiceHistogram waveform={voice.waveform} progress={seconds && time / seconds} />
        <span className={block("time")}>{formatDuration(Math.max(0, seconds - time))}</span>
      </div>
      {voice.text && <span dir="auto">{voice.text}</span>}
    </div>
  );
}
