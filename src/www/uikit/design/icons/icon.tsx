/*
 * Draws an icon inside one svg element, whichever kind of source it is given, except for a
 * picture's address, which becomes an img. Icon unwraps the input, settles the gradient, takes the
 * size from the source and hands it on to Drawing, either directly or as the mask of
 * GradientDrawing. The svg is the common frame, so string markup loses its own svg tag on the way
 * in.
 */
import { type ReactNode, type Ref, type SVGProps, useContext, useId, useMemo } from "react";
import { srOnlyBlock } from "#www/uikit/kit/layout/layout-blocks.ts";
import type { Props } from "#www/uikit/props.ts";
import { IconContext } from "./icon-context.ts";
import { type GradientName, iconGradients } from "./icon-gradients.ts";
import {
  findViewBox,
  type IconInput,
  type IconSource,
  isMarkup,
  isSprite,
  sizeFromViewBox,
  stripSvgTags,
  unwrapIcon,
} from "./icon-source.ts";

export type DesignIconProps = Omit<SVGProps<SVGSVGElement>, "ref"> &
  Props<{
    testId?: string;
    /** Read out after the icon, which itself is always hidden from assistive technology. */
    label?: string;
    gradient?: GradientName;
    ref?: Ref<SVGSVGElement>;
  }>;

function Drawing({ icon }: { icon: IconSource }): ReactNode {
  // The outer tag goes because Icon supplies the svg. Its viewBox is not lost, since Icon reads it
  // from the untouched markup.
  if (typeof icon === "string") {
    // biome-ignore lint/security/noDangerouslySetInnerHtml: drawings are part of the application
    return <g dangerouslySetInnerHTML={{ __html: stripSvgTags(icon) }} />;
  }
  if (isSprite(icon)) return <use href={icon.url ?? `#${icon.id}`} />;
  // JSX takes a lower-case name for a built-in tag, so the component needs a capitalised one.
  const Component = icon;
  return <Component />;
}

/** The drawing as a mask through which the gradient shows. */
function GradientDrawing({ icon, gradient }: { icon: IconSource; gradient: GradientName }) {
  // A reference such as url(#...) is looked up in the whole page, so icons sharing an id could
  // pick up each other's gradient or mask.
  const id = useId();
  return (
    <>
      <defs>
        <linearGradient id={`${id}-gradient`} x1="0%" y1="0%" x2="100%" y2="100%" gradientUnits="userSpaceOnUse">
          {iconGradients[gradient].map(([offset, color]) => (
            <stop key={offset} offset={offset} stopColor={color} />
          ))}
        </linearGradient>
      </defs>
      <mask id={`${id}-mask`}>
        <Drawing icon={icon} />
      </mask>
      <rect width="100%" height="100%" fill={`url(#${id}-gradient)`} mask={`url(#${id}-mask)`} />
    </>
  );
}

export function Icon({ icon: input, label, testId, gradient: own, ...rest }: DesignIconProps & { icon: IconInput }) {
  const icon = unwrapIcon(input);
  const fromContext = useContext(IconContext).gradient;
  const gradient = own ?? fromContext;
  // A viewBox of "0 0 16 16" gives a width and height of 16, which the caller's own properties
  // override because they are spread later. As a hook, this has to stay above the early return for
  // pictures.
  const size = useMemo(() => sizeFromViewBox(findViewBox(icon)), [icon]);
  if (typeof icon === "string" && !isMarkup(icon)) {
    return <img src={icon} alt="" className={rest.className} data-testid={testId} aria-hidden="true" />;
  }
  // With a gradient the text colour becomes white, so parts drawn in currentColor are white in the
  // mask and let the gradient through in full.
  return (
    <>
      <svg
        focusable="false"
        fill="none"
        data-testid={testId}
        aria-hidden="true"
        {...size}
        {...rest}
        style={gradient ? { ...rest.style, color: "#fff" } : rest.style}
      >
        {gradient ? <GradientDrawing icon={icon} gradient={gradient} /> : <Drawing icon={icon} />}
      </svg>
      {label && <span className={srOnlyBlock()}>{label}</span>}
    </>
  );
}
Icon.displayName = "Icon";
