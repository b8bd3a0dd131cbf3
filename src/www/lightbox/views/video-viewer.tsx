/*
 * Asks for the streams of a video file, chooses one and plays it, with a loader until the metadata
 * is there and an error with a retry when something fails. The request state and the playback
 * state together decide which of these is drawn. Beside that, one report is sent for each opening:
 * that the video opened, or that it was left before it could.
 */
import { useQuery } from "@tanstack/react-query";
import { type CSSProperties, useEffect, useMemo, useRef, useState } from "react";
import { AvatarSize } from "#www/chats/model/avatar-url.ts";
import type { FileInfo } from "#www/chats/model/file-info.ts";
import { getRequestInviteHash } from "#www/chats/selectors/chat-selectors.ts";
import { getFileExtension, getVideoStreamsUrl } from "#www/content/files/file-urls.ts";
import { getFilePreviewUrl } from "#www/content/files/file-viewers.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import { useUiLogger } from "#www/foundations/ui-logger/ui-logger.tsx";
import { chooseStream } from "#www/lightbox/model/video-streams.ts";
import { useAppSelector } from "#www/state/store-hooks.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { useEventCallback } from "#www/uikit/design/hooks/use-event-callback.ts";
import { useResolvedImage } from "#www/uikit/kit/image/use-resolved-image.ts";
import { Loader } from "#www/uikit/kit/loader/loader.tsx";
import { MediaLoadError } from "#www/uikit/kit/media-load-error/media-load-error.tsx";
import { focusManager } from "#www/uikit/services/focus/manager.ts";
import { useGetTabIndex } from "#www/uikit/services/focus/tab-index-context.ts";
import "./video-viewer.css";

const block = appBlock("lightbox-video");
const loaderDelay = 500;

/** Addresses of streams are good for a while only, so each opening asks anew. */
function useStream(file: FileInfo, chatId: string) {
  const inviteHash = useAppSelector(state => getRequestInviteHash(state, chatId));
  const { data, ...query } = useQuery({
    queryKey: ["video-streams", file.id, inviteHash],
    // The signal lets the query abort a request whose viewer has gone.
    queryFn: ({ signal }) =>
      registryApi.requestVideoStreams(getVideoStreamsUrl(appConfig, file), inviteHash, { signal }),
    gcTime: 0,
    refetchOnWindowFocus: false,
    refetchOnReconnect: false,
  });
  // Stays empty while there is no data; the choice is made again only when a new answer comes.
  const stream = useMemo(() => data && chooseStream(data.data), [data]);
  return { ...query, stream };
}

/** Tells whether a video began, or was left before it could. */
function useOpeningReport(file: FileInfo, chatId: string, hasFailed: boolean) {
  const { hit } = useUiLogger("video_viewer");
  // The ref keeps the object of the first render, so the time runs from the opening and not from
  // the last render.
  const opening = useRef({ startTime: Date.now(), isOver: false });
  const report = (event: string, fields?: object) => {
    // The first report wins: once the video has opened, leaving it sends nothing more, and
    // metadata loaded again is not a second opening.
    if (opening.current.isOver) return;
    opening.current.isOver = true;
    hit(event, {
      file_ext: getFileExtension(file.name),
      file_source: file.source,
      file_id2: file.id,
      chat_id: chatId,
      time_since_start_ms: Date.now() - opening.current.startTime,
      ...fields,
    });
  };
  const handleLeft = useEventCallback(() => {
    // A viewer left while it shows an error was not cancelled by the user, so nothing is sent.
    if (!hasFailed) report("player_opening_cancelled");
  });
  // The callback is handed over as the cleanup of the effect, so it runs on leaving and not on
  // mounting.
  useEffect(() => handleLeft, [handleLeft]);
  return (autoplay: boolean) => report("player_opened", { autoplay });
}

interface VideoViewerProps {
  readonly file: FileInfo;
  readonly chatId: string;
  readonly isVisible: boolean;
  readonly autoplay: boolean;
  readonly onPlayingChange: (isPlaying: boolean) => void;
}

/** Plays a video file by its streams. */
export function VideoViewer({ file, chatId, isVisible, autoplay, onPlayingChange }: VideoViewerProps) {
  const { stream, isPending, isFetching, error, refetch } = useStream(file, chatId);
  const [shownRatio, setShownRatio] = useState<number>();
  const [playback, setPlayback] = useState<"loading" | "ready" | "failed">("loading");
  const previewUrl = useAppSelector(state => getFilePreviewUrl(state, file, chatId, AvatarSize.MIDDLE2048));
  const poster = useResolvedImage({ src: previewUrl }).url;
  const tabIndex = useGetTabIndex()();
  const video = useRef<HTMLVideoElement>(null);
  // An answer without a usable stream is a failure too. While a request runs nothing counts as
  // failed, so after a retry the error gives way to the loader.
  const hasFailed = !isFetching && (!!error || !stream || playback === "failed");
  const reportOpened = useOpeningReport(file, chatId, hasFailed);

  // A hidden viewer stays mounted and is only paused. A visible one takes the focus as soon as its
  // stream is there, which may be later than the moment it was shown.
  useEffect(() => {
    if (!isVisible) video.current?.pause();
    else if (stream && video.current) focusManager.focus(video.current);
  }, [isVisible, stream]);

  if (hasFailed) {
    const retry = () => {
      // Without this reset an earlier playback failure would bring the error back as soon as the
      // new request ended, even with a good stream.
      setPlayback("loading");
      void refetch();
    };
    return <MediaLoadError className={block("error")} name={file.name} error={error} onRetry={retry} />;
  }
  return (
    <div className={block()}>
      {stream && (
        // biome-ignore lint/a11y/useMediaCaption: what people send each other has no captions
        <video
          ref={video}
          className={block("player")}
          style={{ "--video-ratio": shownRatio ?? stream.ratio } as CSSProperties}
          src={stream.url}
          poster={poster}
          controls
          controlsList="nodownload noremoteplayback"
          disableRemotePlayback
          autoPlay={autoplay}
          tabIndex={tabIndex}
          aria-label={file.name}
          aria-keyshortcuts="Space"
          onLoadedMetadata={({ currentTarget: { videoWidth, videoHeight } }) => {
            // A file without a picture has height 0, which cannot be divided by; the ratio of the
            // stream then stays. 1920 by 1080 gives about 1.78.
            if (videoHeight) setShownRatio(videoWidth / videoHeight);
            setPlayback("ready");
            reportOpened(autoplay);
          }}
          onPlay={() => onPlayingChange(true)}
          onPause={() => onPlayingChange(false)}
          onError={() => setPlayback("failed")}
        />
      )}
      <Loader
        visible={isVisible && (isPending || playback === "loading")}
        appearanceDelay={loaderDelay}
        transparent
        clickThrough
      />
    </div>
  );
}
