import { createContext, useContext } from "react";

export interface TypographyValue {
  /** The custom property that the style sheets read. */
  name: string;
  /** Pixels. */
  value: number;
}

export type TypographyStyle = "12" | "14-17" | "14-20" | "16" | "18";
export type TypographyTable = Readonly<
  Record<TypographyStyle, { fontSize: TypographyValue; lineHeight?: TypographyValue }>
>;

const textStyle = (style: TypographyStyle, size: number, line: number) => ({
  fontSize: { name: `--type-${style}-size`, value: size },
  lineHeight: { name: `--type-${style}-line`, value: line },
});

/** The sizes from which lists compute their row heights; tokens.css holds the same. */
export const typographyTable: TypographyTable = {
  "12": textStyle("12", 12, 16),
  "14-17": textStyle("14-17", 14, 17),
  "14-20": textStyle("14-20", 14, 20),
  "16": textStyle("16", 16, 20),
  "18": textStyle("18", 18, 24),
};

/** The table with every value scaled and rounded to whole pixels. */
export function applyFontScale(table: TypographyTable, factor: number): TypographyTable {
  const scale = ({ name, value }: TypographyValue) => ({ name, value: Math.round(value * factor) });
  const styles = Object.entries(table).map(([style, { fontSize, lineHeight }]) => [
    style,
    { fontSize: scale(fontSize), ...(lineHeight && { lineHeight: scale(lineHeight) }) },
  ]);
  return Object.fromEntries(styles);
}

export const typographyLineHeight = (table: TypographyTable, style: TypographyStyle): number | undefined =>
  table[style].lineHeight?.value;

export const TypographyContext = createContext(typographyTable);
export const useTypography = () => useContext(TypographyContext);
