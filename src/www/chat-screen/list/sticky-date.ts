import { formatMessageDate } from "#www/chats/model/message-time.ts";

export interface StickyDateInput {
  /** The first message on the screen, and the one below it. */
  readonly first: number;
  readonly below: number | undefined;
  /** Of the first message: the height in view. */
  readonly visibleHeight: number;
  readonly labelHeight: number;
  /** A slow scroll, which the eye can follow. */
  readonly isSmooth: boolean;
}

export interface StickyDate {
  readonly date: string;
  /** The day that pushes the shown one away. */
  readonly nextDate?: string | undefined;
  /** Pixels by which both have moved up. */
  readonly offset: number;
}

export function getStickyDate({ first, below, visibleHeight, labelHeight, isSmooth }: StickyDateInput): StickyDate {
  const date = formatMessageDate(first);
  const nextDate = below === undefined ? date : formatMessageDate(below);
  const isPushed = isSmooth && nextDate !== date && visibleHeight <= labelHeight;
  return isPushed ? { date, nextDate, offset: labelHeight - visibleHeight } : { date, offset: 0 };
}

const steps = 4;
const smoothStep = 5;

/** Tells a slow scroll from a jump by the last positions. */
export class ScrollPace {
  private readonly positions: number[] = [];

  add(position: number): boolean {
    this.positions.push(position);
    if (this.positions.length > steps) this.positions.shift();
    return this.positions.some((each, index) => {
      const next = this.positions[index + 1];
      return next !== undefined && Math.abs(next - each) <= smoothStep;
    });
  }
}
