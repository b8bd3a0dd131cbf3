import type { TypographyStyle } from "#www/uikit/services/typography/typography-table.ts";

// Lists compute the heights of their rows from these.
export const entityBlockTitleTypography: TypographyStyle = "14-20";
export const entityBlockDescriptionTypography: TypographyStyle = "14-17";
export const entityBlockVerticalPadding = 8;
