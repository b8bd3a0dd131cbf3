/*
 * Draws a round or square user picture with optional monogram, status and additions. The picture,
 * while it has not failed, comes before the monogram; the two are never shown together. The only
 * state is the address that failed last, set by the image's error event and compared on each
 * render.
 */
import { type CSSProperties, type HTMLAttributes, type ReactNode, type Ref, useState } from "react";
import { cn } from "#www/uikit/class-names/make-class-name-builder.ts";
import type { Props } from "#www/uikit/props.ts";
import "./user-pic.css";

const block = cn("UserPic");

/**
 * Half the width in pixels, so the range runs from 16 to 72 pixels. The number must stand first,
 * since it is parsed out of the text.
 */
export type UserPicSize = "8m" | "10m" | "12m" | "16m" | "20m" | "24m" | "28m" | "36m";

export type UserPicProps = Omit<HTMLAttributes<HTMLDivElement>, "className"> &
  Props<{
    avatarId?: string;
    lodpiUrl?: string;
    /** For screens with more than one pixel to a point. */
    hidpiUrl?: string;
    monogram?: { letters: string; color: string };
    monogramOnError?: boolean;
    status?: ReactNode;
    addonAfter?: ReactNode;
    /** A ring around the picture. */
    indicator?: boolean;
    elevation?: boolean;
    mode?: string;
    size?: UserPicSize;
    shape?: "circle" | "square";
    className?: string;
    testId?: string;
    ref?: Ref<HTMLDivElement>;
  }>;

/** The picture of a user or chat in the design system. One step of the size is two pixels. */
export function UserPic({
  avatarId: _avatarId,
  lodpiUrl,
  hidpiUrl,
  monogram,
  monogramOnError = false,
  status,
  addonAfter,
  indicator = false,
  elevation = false,
  mode,
  size = "24m",
  shape = "circle",
  className,
  testId = "pav-user-pic",
  style,
  children,
  ...rest
}: UserPicProps) {
  // Keeps the address and not a flag, so a new lodpiUrl is tried without a reset: after "a.png"
  // fails, "b.png" differs from it and is shown.
  const [failedUrl, setFailedUrl] = useState<string>();
  // The low resolution address decides alone; a hidpiUrl without it shows no picture.
  const isPictureShown = !!lodpiUrl && failedUrl !== lodpiUrl;
  // Without an address the monogram stands in at once. After a failed picture it appears only with
  // monogramOnError, otherwise the frame stays empty. It is not shown while a picture is still
  // loading.
  const isMonogramShown = !!monogram && !isPictureShown && (!lodpiUrl || monogramOnError);
  // parseInt stops at the letter: "24m" gives 24, thus 48 pixels. The stylesheet gets the result
  // as a custom property, set after the owner's style so that it wins.
  const pixels = Number.parseInt(size, 10) * 2;
  return (
    <div
      {...rest}
      className={block({ size, shape, indicator, elevation, mode }, className)}
      style={{ ...style, "--pav-user-pic-size": `${pixels}px` } as CSSProperties}
      data-testid={testId}
    >
      {isMonogramShown && (
        <span className={block("Monogram")} style={{ background: monogram.color }}>
          {monogram.letters}
        </span>
      )}
      {isPictureShown && (
        <img
          className={block("Image")}
          alt=""
          loading="lazy"
          src={lodpiUrl}
          srcSet={hidpiUrl && hidpiUrl !== lodpiUrl ? `${lodpiUrl} 1x, ${hidpiUrl} 2x` : undefined}
          onError={() => setFailedUrl(lodpiUrl)}
        />
      )}
      {children}
      {status && <span className={block("Status")}>{status}</span>}
      {addonAfter}
    </div>
  );
}
UserPic.displayName = "UserPic";
