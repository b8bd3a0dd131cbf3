/*
 * Turns a definition with one drawing per variant into an icon component with a choice of sizes.
 * makeIcon prepares the markup for the listed pairs of size and variant up front and keeps it in a
 * table that the component closes over. Rendering is then a lookup, whose result goes to Icon.
 */
import { type DesignIconProps, Icon } from "./icon.tsx";
import { type DesignIconSize, useIconSize } from "./icon-context.ts";

type Variant = "outline" | "solid";
type SizeList = readonly DesignIconSize[];

interface IconDefinition {
  displayName: string;
  drawings: Partial<Record<Variant, string>>;
  sizes: Partial<Record<Variant, SizeList>>;
  defaultSize: DesignIconSize;
  defaultVariant: Variant;
}

const pixels: Record<DesignIconSize, number> = { lg: 36, md: 24, sm: 16, xs: 12, xxs: 8 };
/**
 * In units of the drawing, so the scale applies to them too: lg ends up at 1.25 × 1.5 = 1.875 and
 * xxs at 3 × 8 / 24 = 1.
 */
const strokes: Record<DesignIconSize, number> = { lg: 1.25, md: 1.75, sm: 2, xs: 2.5, xxs: 3 };

/** One drawing serves every size: it is scaled, and its stroke thins out as it grows. */
function resize(drawing: string, size: DesignIconSize): string {
  const inner = drawing.replace(/<\/?svg[^>]*>/g, "");
  // Tests the whole drawing, as inner has already lost the svg tag that carries the fill.
  const isOutline = /<svg[^>]*fill="none"/.test(drawing);
  const paint = isOutline
    ? `fill="none" stroke="currentColor" stroke-width="${strokes[size]}" stroke-linecap="round" stroke-linejoin="round"`
    : 'fill="currentColor"';
  // Drawings are taken to be 24 units wide and high, so sm gives a side of 16 and a scale of 16 /
  // 24.
  const side = pixels[size];
  return `<svg viewBox="0 0 ${side} ${side}"><g transform="scale(${side / 24})" ${paint}>${inner}</g></svg>`;
}

export type FamilyIconProps = DesignIconProps & { size?: DesignIconSize | undefined; variant?: Variant | undefined };

export function makeIcon({ displayName, drawings, sizes, defaultSize, defaultVariant }: IconDefinition) {
  const table = new Map<string, string>();
  for (const variant of ["outline", "solid"] as const) {
    const drawing = drawings[variant];
    for (const size of sizes[variant] ?? []) {
      if (drawing) table.set(`size=${size},variant=${variant}`, resize(drawing, size));
    }
  }
  // biome-ignore lint/correctness/noComponentHookFactories: called once for each icon, at load
  const FamilyIcon = ({ size: ownSize, variant = defaultVariant, ...rest }: FamilyIconProps) => {
    const size = useIconSize(ownSize, defaultSize);
    // A pair that the definition leaves out has no entry, and the component then renders nothing.
    const drawing = table.get(`size=${size},variant=${variant}`);
    return drawing ? <Icon icon={drawing} {...rest} /> : null;
  };
  FamilyIcon.displayName = displayName;
  return FamilyIcon;
}
