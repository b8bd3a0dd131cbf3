/*
 * Shows the loading indicators in one section and the typography samples in another, each as a
 * function that returns its markup when called.
 */
import { ProgressBar } from "#www/uikit/design/progress/progress-bar.tsx";
import { ProgressCircle } from "#www/uikit/design/progress/progress-circle.tsx";
import { Skeleton } from "#www/uikit/design/progress/skeleton.tsx";
import { Spinner as DesignSpinner } from "#www/uikit/design/progress/spinner.tsx";
import { Spinner } from "#www/uikit/kit/loader/spinner.tsx";
import { SkeletonTextLine } from "#www/uikit/kit/typography/skeleton-text-line.tsx";
import { TypographyHeading, TypographyText } from "#www/uikit/kit/typography/typography.tsx";
import { States } from "./states.tsx";

export const WaitingSections = {
  // Both spinner modules export the name Spinner, so the design one is imported as DesignSpinner
  // and the two can stand side by side. The bar gets value 1 of maximum 3, which matches its
  // label, while the first circle gets 0.4 with no maximum.
  Waiting: () => (
    <>
      <States>
        {(["xxs", "xs", "m", "l"] as const).map(size => (
          <Spinner key={size} size={size} ARIALabel="Loading" />
        ))}
        <DesignSpinner />
        <Skeleton figure="circle" width={48} height={48} aria-label="Loading" />
        <ProgressCircle value={0.4} />
        <ProgressCircle indeterminate size="sm" />
        <ProgressBar value={1} maxValue={3} width={160} label="1 of 3 files" />
      </States>
      <SkeletonTextLine width="60%" />
      <SkeletonTextLine width="40%" />
    </>
  ),
  Text: () => (
    <>
      <TypographyHeading>Reading room fit-out</TypographyHeading>
      <TypographyText block size="s">
        24 members, 6 online
      </TypographyText>
    </>
  ),
};
