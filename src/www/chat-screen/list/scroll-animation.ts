const frameDuration = 1000 / 60;
const glideDuration = 150;
const goalDuration = 300;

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
    const step = (now: number) => {
      start ??= now - frameDuration;
      const progress = Math.min(1, (now - start) / duration);
      const nextLeft = (1 - progress) ** 3;
      const delta = getDistance() * (1 - nextLeft / left);
      left = nextLeft;
      this.frame = progress < 1 ? requestAnimationFrame(step) : 0;
      moveOn(delta);
    };
    this.frame = requestAnimationFrame(step);
  }
}
