/*
 * Computes row heights from the typography table, without measuring the DOM. The numbers here must
 * agree with the styles of the rows.
 */
import {
  type TypographyStyle,
  type TypographyTable,
  typographyLineHeight,
} from "#www/uikit/services/typography/typography-table.ts";

export const rowVerticalPadding = 8;

/**
 * A style without a known line height counts as 0.
 */
const lineHeight = (typography: TypographyTable, style: TypographyStyle): number =>
  typographyLineHeight(typography, style) ?? 0;

/**
 * With line heights of 20 and 17, a two-line preview gives 20 + 34 + 16 = 70, and a single line
 * gives 53.
 */
export const chatListRowHeight = (typography: TypographyTable, singleLine: boolean): number =>
  lineHeight(typography, "14-20") + lineHeight(typography, "14-17") * (singleLine ? 1 : 2) + 2 * rowVerticalPadding;

export const markersListHeight = (typography: TypographyTable, twoRows: boolean): number =>
  lineHeight(typography, "12") + 4 + (twoRows ? 4 : 0);

/**
 * The content is at least 24 high: a line height of 20 gives 24 + 16 = 40.
 */
export const compactRowHeight = (typography: TypographyTable): number =>
  Math.max(lineHeight(typography, "14-20"), 24) + 2 * rowVerticalPadding;
