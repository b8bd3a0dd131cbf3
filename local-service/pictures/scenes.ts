/*
 * Builds a fixed set of pictures from plain filled shapes: wood grain, a room, a floor plan, a van
 * and a lamp. They are made once, when the module loads, and then looked up by name. Wood and
 * bookshelves take their irregularities from seeded numbers, so they look uneven but come out the
 * same each time. In each list later shapes cover earlier ones. The small helpers held in
 * constants must stand above the pictures that use them, since those run at load time.
 */
import { box, ellipse, type Picture, type Point, type Shape, soft } from "./picture.ts";
import { randomFrom } from "./random.ts";

/**
 * The name is the seed, so renaming a wood also changes its grain. All strands take from the same
 * row of numbers, one after another.
 */
const wood = (name: string, ground: string, grain: string): Picture => {
  const random = randomFrom(name);
  const lines = Array.from({ length: 26 }, (_, index): Shape => {
    // Each strand has four points down the picture and its own band, 25 wide from one to the next:
    // strand 0 wanders between -6 and 16, strand 25 between 619 and 641.
    const xs = [0, 1, 2, 3].map(() => index * 25 - 6 + random() * 22);
    const width = 1.5 + random() * 3;
    // The rows fall at -1, 133, 267 and 401, just past both edges of the 400 high picture, so no
    // strand ends in view.
    const down = xs.map((x, row): Point => [x, row * 134 - 1]);
    // The way back is the same line reversed and moved right by the width. Without the reversal
    // the outline would cross itself.
    const up = [...down].reverse().map(([x, y]): Point => [x + width, y]);
    return { fill: grain, points: [...down, ...up] };
  });
  return { width: 640, height: 400, shapes: [{ fill: ground, points: box(0, 0, 640, 400) }, ...lines] };
};

/**
 * A half circle from left to right over the top, closed by the two lower corners. The height
 * includes the curve: for 196, 60, 72, 170 the curve has its centre at 232, 96 and radius 36, and
 * the straight sides end at 230.
 */
const arch = (x: number, y: number, width: number, height: number): Point[] => [
  ...ellipse(x + width / 2, y + width / 2, width / 2, width / 2, 180, 360),
  [x + width, y + height],
  [x, y + height],
];

/**
 * A case of 144 by 200 with three openings. Different seeds give the two cases in the room
 * different books.
 */
function shelf(x: number, y: number, seed: string): Shape[] {
  const random = randomFrom(seed);
  const colors = ["#c86a2b", "#7c4a3a", "#3f7f5f", "#31444a", "#d9b26a", "#005a6b"];
  const shapes: Shape[] = [{ fill: "#6b5340", points: box(x, y, 144, 200) }];
  for (let row = 0; row < 3; row++) {
    // The lower edge of a row: for y = 58 the three are 120, 184 and 248. Openings are 56 high and
    // 64 apart, which leaves boards of 8 between them.
    const floor = y + 62 + row * 64;
    shapes.push({ fill: "#4e3b2d", points: box(x + 4, floor - 56, 136, 56) });
    // A book starts before x + 126 and is less than 11 wide, so it ends before the opening does at
    // x + 140.
    for (let book = x + 7; book < x + 126; book += 9 + random() * 7) {
      // At most 50 high, so a book stays below the top of its 56 high opening.
      const height = 34 + random() * 16;
      const fill = colors[Math.floor(random() * colors.length)] ?? "#31444a";
      // About one book in eight is left out, which makes the gaps. A skipped book draws no width,
      // so changing the threshold shifts the numbers for the books that follow.
      if (random() > 0.12) shapes.push({ fill, points: box(book, floor - height, 7 + random() * 4, height) });
    }
  }
  return shapes;
}

/**
 * Wall and floor come first, then windows, shelves and the table. Each window is a larger arch
 * with the pane laid 5 inside it, so what stays visible of the larger one is the frame.
 */
const room: Picture = {
  width: 640,
  height: 400,
  shapes: [
    { fill: "#cbbba1", points: box(0, 0, 640, 270) },
    { fill: "#8a6a4a", points: box(0, 270, 640, 130) },
    {
      fill: "#a3815d",
      points: [
        [196, 270],
        [444, 270],
        [514, 340],
        [126, 340],
      ],
    },
    ...[196, 284, 372].flatMap((x): Shape[] => [
      { fill: "#f4f1df", points: arch(x - 5, 55, 82, 180) },
      { fill: "#bfdcdf", points: arch(x, 60, 72, 170) },
      { fill: "#dcebe2", points: box(x, 180, 72, 50) },
      { fill: "#f4f1df", points: box(x + 34, 60, 4, 170) },
      { fill: "#f4f1df", points: box(x, 140, 72, 4) },
    ]),
    ...shelf(24, 58, "left"),
    ...shelf(472, 58, "right"),
    { fill: "#5b4636", points: box(180, 300, 280, 14) },
    { fill: "#4a382b", points: box(196, 314, 10, 58) },
    { fill: "#4a382b", points: box(434, 314, 10, 58) },
    { fill: "#3f7f5f", points: ellipse(250, 284, 18, 12, 180, 360) },
    { fill: "#c9a24d", points: box(248, 284, 4, 16) },
    { fill: "#f4f1df", points: box(330, 294, 44, 6) },
  ],
};

const wall = (points: Point[]): Shape => ({ fill: "#31444a", points });
/**
 * The grid is painted first, 44 apart both ways, and the walls over it. The lower wall is in two
 * pieces with a gap from 280 to 350, and the arrow at 303 points up through that gap.
 */
const plan: Picture = {
  width: 640,
  height: 460,
  shapes: [
    { fill: "#fbfaf5", points: box(0, 0, 640, 460) },
    ...Array.from({ length: 15 }, (_, line): Shape => ({ fill: "#e7ecea", points: box(line * 44, 0, 1.5, 460) })),
    ...Array.from({ length: 11 }, (_, line): Shape => ({ fill: "#e7ecea", points: box(0, line * 44, 640, 1.5) })),
    wall(box(60, 50, 520, 10)),
    wall(box(60, 400, 220, 10)),
    wall(box(350, 400, 230, 10)),
    wall(box(60, 50, 10, 360)),
    wall(box(570, 50, 10, 360)),
    wall(box(390, 60, 8, 150)),
    ...[0, 1, 2, 3].map((row): Shape => ({ fill: "#c99b63", points: box(96, 92 + row * 70, 170, 24) })),
    ...[0, 1, 2].map((row): Shape => ({ fill: "#c7e5e8", points: ellipse(468, 262 + row * 46, 17) })),
    { fill: "#c99b63", points: box(430, 90, 110, 70) },
    {
      fill: "#9c4510",
      points: [
        [300, 405],
        [306, 405],
        [306, 340],
        [300, 340],
      ],
    },
    {
      fill: "#9c4510",
      points: soft("303,330 312,346 294,346"),
    },
  ],
};

/**
 * The hills run past both sides of the picture, so their rounded ends stay out of view, and the
 * road hides what hangs below 250. The wheels come last because they must cover the lower edge of
 * the body at about 290.
 */
const van: Picture = {
  width: 640,
  height: 400,
  shapes: [
    { fill: "#c9dde8", points: box(0, 0, 640, 250) },
    {
      fill: "#e9dcc3",
      points: soft("-40,250 60,170 170,210 300,150 430,215 560,165 690,250"),
    },
    { fill: "#7d8e91", points: box(0, 250, 640, 150) },
    ...[20, 180, 340, 500].map((x): Shape => ({ fill: "#e2eaea", points: box(x, 338, 90, 7) })),
    {
      fill: "#f4f1df",
      points: soft("130,130 370,128 376,290 126,290"),
    },
    {
      fill: "#005a6b",
      points: soft("372,160 450,166 505,222 512,290 372,290"),
    },
    {
      fill: "#cfe6e6",
      points: soft("398,182 444,184 482,224 398,226"),
    },
    { fill: "#005a6b", points: box(150, 196, 190, 12) },
    ...[200, 440].flatMap((x): Shape[] => [
      { fill: "#182427", points: ellipse(x, 292, 32) },
      { fill: "#a6b3b4", points: ellipse(x, 292, 14) },
    ]),
  ],
};

/**
 * Two triangles of light share the tip at 240, 220, the brighter and narrower one on top. The dome
 * painted later hides the end of the cord, which reaches 130 while the dome begins at 128, and the
 * table covers the light from 540 down.
 */
const lamp: Picture = {
  width: 480,
  height: 600,
  shapes: [
    { fill: "#31444a", points: box(0, 0, 480, 600) },
    {
      fill: "#3d545b",
      points: [
        [240, 220],
        [60, 600],
        [420, 600],
      ],
    },
    {
      fill: "#55707a",
      points: [
        [240, 220],
        [130, 600],
        [350, 600],
      ],
    },
    { fill: "#182427", points: box(237, 0, 6, 130) },
    { fill: "#c9a24d", points: [...ellipse(240, 220, 92, 92, 180, 360)] },
    { fill: "#efe3b8", points: ellipse(240, 222, 80, 13) },
    { fill: "#6b5340", points: box(40, 540, 400, 60) },
  ],
};

/** Photographs and drawings of the seeded chats. */
export const scenes = {
  oak: wood("oak", "#c99b63", "#b3854c"),
  ash: wood("ash", "#ddcfb4", "#cbbb9b"),
  smoked: wood("smoked", "#5b4636", "#4a382b"),
  room,
  plan,
  van,
  lamp,
} as const;
/**
 * Taken from the keys, so a new entry above becomes a valid name by itself.
 */
export type SceneName = keyof typeof scenes;
