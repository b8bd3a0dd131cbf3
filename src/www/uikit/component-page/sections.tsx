/*
 * Merges the groups of sections into one record from title to render function; when two groups
 * share a title, the group spread later wins.
 */
import type { ReactNode } from "react";
import { ActionSections } from "./action-sections.tsx";
import { FormSections } from "./form-sections.tsx";
import { ListSections } from "./list-sections.tsx";
import { OverlaySections } from "./overlay-sections.tsx";
import { PictureSections } from "./picture-sections.tsx";
import { WaitingSections } from "./waiting-sections.tsx";

export const sections: Record<string, () => ReactNode> = {
  ...PictureSections,
  ...ActionSections,
  ...FormSections,
  ...ListSections,
  ...OverlaySections,
  ...WaitingSections,
};
