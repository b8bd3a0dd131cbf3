const frameDuration = 1000 / 60;
const glideDuration = 150;
const goalDuration = 300;
const mostCorrections = 10;

/**
 * Moves by a share of the distance that is left at each frame, so that the goal is met
 * even when rows change their height on the way.
 */
export class ScrollAnimation {
  private frame = 0;
  private pixelsLeft = 0;

  constructor(private readonly move: (delta: number, isUserScroll: boolean) => void) {}

  /** Steps in one direction add up, as notches of a wheel do. */
  glideBy(delta: number) {
    const isSameWay = Math.sign(this.pixelsLeft) === Math.sign(delta);
    const pixels = isSameWay ? this.pixelsLeft + delta : delta;
    this.stop();
    this.pixelsLeft = pixels;
    const moveOn = (step: number) => {
      this.pixelsLeft -= step;
      this.move(step, true);
    };
    this.run(() => this.pixelsLeft, glideDuration, moveOn);
  }

  glideTo(getDistance: () => number) {
    this.stop();
    this.run(getDistance, goalDuration, step => this.move(step, false));
  }

  stop() {
    cancelAnimationFrame(this.frame);
    this.pixelsLeft = 0;
  }

  private run(getDistance: () => number, duration: number, moveOn: (delta: number) => void) {
    let start: number | undefined;
    let left = 1;
    let corrections = 0;
    const step = (now: number) => {
      start ??= now - frameDuration;
      const progress = Math.min(1, (now - start) / duration);
      const nextLeft = (1 - progress) ** 3;
      const delta = getDistance() * (left > 0 ? 1 - nextLeft / left : 1);
      left = nextLeft;
      // Rows that were drawn only now may be higher than was thought, and the goal further away.
      if (progress === 1) corrections += 1;
      const isDone = progress === 1 && (Math.abs(delta) < 1 || corrections > mostCorrections);
      this.frame = isDone ? 0 : requestAnimationFrame(step);
      moveOn(delta);
    };
    this.frame = requestAnimationFrame(step);
  }
}
