/*
 * Draws a track and a thumb and reports where the user wants the thumb, without moving it itself.
 * The scroll area answers onMove by scrolling and then calls adjust, which writes the new place
 * straight into the styles, so a scroll step needs no render here. Only the drag is React state,
 * as it switches the document listeners and the dragging class.
 */
import { type MouseEvent, type Ref, useEffect, useImperativeHandle, useRef, useState } from "react";
import { uiBlock } from "#www/uikit/class-names/blocks.ts";
import { placeThumb } from "./place-thumb.ts";
import "./scrollbar.css";

const block = uiBlock("scrollbar");

export interface ScrollbarHandle {
  adjust: (scrollHeight: number, clientHeight: number, scrollTop: number) => void;
}

interface ScrollbarProps {
  /** The thumb's new offset within the track, in pixels. */
  onMove: (offset: number) => void;
  ref?: Ref<ScrollbarHandle>;
}

export function Scrollbar({ onMove, ref }: ScrollbarProps) {
  const track = useRef<HTMLDivElement>(null);
  const thumb = useRef<HTMLDivElement>(null);
  // Undefined means no drag; 0 is a valid grab point, so this must not be tested for truthiness.
  const [grabbedAt, setGrabbedAt] = useState<number>();

  useImperativeHandle(ref, () => ({
    adjust(scrollHeight, clientHeight, scrollTop) {
      if (!track.current || !thumb.current) return;
      const place = placeThumb({ scrollHeight, clientHeight, scrollTop, trackHeight: track.current.clientHeight });
      // Hidden by visibility, the track keeps its height, which the next adjust measures.
      track.current.style.visibility = place ? "visible" : "hidden";
      if (!place) return;
      thumb.current.style.transform = `translate3d(0, ${place.offset}px, 0)`;
      thumb.current.style.height = `${place.height}px`;
    },
  }));

  useEffect(() => {
    if (grabbedAt === undefined) return;
    const listeners = new AbortController();
    const { signal } = listeners;
    // Listens on the document, so the drag goes on when the pointer leaves the bar.
    document.addEventListener("mousemove", event => onMove(event.clientY - grabbedAt), { signal });
    document.addEventListener("mouseup", () => setGrabbedAt(undefined), { signal });
    return () => listeners.abort();
  }, [grabbedAt, onMove]);

  const grab = (event: MouseEvent) => {
    if (!track.current || !thumb.current) return;
    // Otherwise the text beside the bar is selected while the thumb moves.
    event.preventDefault();
    const { top } = thumb.current.getBoundingClientRect();
    // Track top 100, thumb top 150 and pointer 160 give 110; a move to 180 then yields 70, the old
    // offset of 50 plus 20.
    setGrabbedAt(event.clientY - top + track.current.getBoundingClientRect().top);
  };
  const jump = (event: MouseEvent) => {
    if (!track.current || !thumb.current || event.target === thumb.current) return;
    const { top } = track.current.getBoundingClientRect();
    // Puts the middle of the thumb at the click, or its top at the track's start when the offset
    // would be negative.
    onMove(Math.max(event.clientY - top - thumb.current.offsetHeight / 2, 0));
  };

  return (
    <div className={block({ dragging: grabbedAt !== undefined })} aria-hidden="true">
      {/* biome-ignore lint/a11y/noStaticElementInteractions: keys scroll the content itself */}
      {/* biome-ignore lint/a11y/useKeyWithClickEvents: keys scroll the content itself */}
      <div ref={track} className={block("track")} onClick={jump}>
        {/* biome-ignore lint/a11y/noStaticElementInteractions: keys scroll the content itself */}
        <div ref={thumb} className={block("thumb")} onMouseDown={grab} />
      </div>
    </div>
  );
}
