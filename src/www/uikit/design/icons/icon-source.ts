import type { ComponentType, ReactElement, SVGProps } from "react";

export interface SpriteReference {
  /** Id of a symbol in the page. */
  id: string;
  /** A full reference, which wins over the id. */
  url?: string;
  viewBox?: string;
}

type SvgProps = SVGProps<SVGSVGElement>;
export type IconComponent = ComponentType<SvgProps> & { defaultProps?: SvgProps };

/** SVG markup, the address of a picture, a symbol of the page, or a component that draws. */
export type IconSource = string | SpriteReference | IconComponent;
export type IconInput = IconSource | { default: IconSource };

export const unwrapIcon = (icon: IconInput): IconSource =>
  typeof icon === "object" && "default" in icon ? icon.default : icon;

export const isMarkup = (icon: IconSource): icon is string => typeof icon === "string" && /<svg[\s>]/i.test(icon);
export const isSprite = (icon: IconSource): icon is SpriteReference => typeof icon === "object" && "id" in icon;

const viewBoxPattern = /viewBox=(["']?)([\d\s,-]+)\1/;

export function findViewBox(icon: IconSource): string | undefined {
  if (typeof icon === "string") return viewBoxPattern.exec(icon)?.[2];
  if (isSprite(icon)) return icon.viewBox;
  if (icon.defaultProps) return icon.defaultProps.viewBox;
  const draw = icon as (props: SvgProps) => ReactElement<SvgProps> | null;
  return draw({})?.props.viewBox;
}

/** The size that a drawing gives the element around it. */
export function sizeFromViewBox(viewBox: string | undefined) {
  if (!viewBox) return {};
  const [, , width, height] = viewBox.trim().split(/\s*,\s*|\s+/);
  return { viewBox, width, height };
}

export const stripSvgTags = (markup: string): string => markup.replace(/<\/?svg[^>]*>/gi, "");
