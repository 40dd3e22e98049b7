/*
 * Paints food seen from above on a laid table. Four of the scenes pass a drawing function to
 * `meal`, which sets the table and calls it with the origin at the middle of the plate; `market`
 * covers the bare table with fruit instead. Dishes are built from stacked discs and from shapes
 * repeated around the centre, so later layers must leave the earlier ones partly visible. Food
 * keeps fixed colours, while cloth, cutlery and crockery mostly follow the palette.
 */
import { fade, mix, WHITE } from '../art/colour';
import { circle, polar, TURN } from '../art/Pen';
import type { Scene, Stage } from '../art/stage';
import { across, band, EDGE, FLOOR, scatter } from '../art/stage';

const CREAM = '#fff6e3';

function leaf({ pen, random }: Stage, x: number, y: number, scale: number): void {
  pen.at({ x, y, scale, angle: random.between(0, TURN) }, () => {
    pen.fill('M-40 0Q0 -42 44 0Q0 42 -40 0', '#2f9148');
    // The same upper curve closed along the middle, so one half of the leaf looks lit.
    pen.fill('M-40 0Q0 -42 44 0Z', '#55b85c');
  });
}

function citrus({ pen, palette, random }: Stage, x: number, y: number, radius: number): void {
  const colour = random.pick(['#ff9a1f', '#ffd230', '#9ccc3c', '#ff5f52']);
  // Drawn before the random turn, so that the shadows of all fruits fall the same way.
  pen.disc(x + radius * 0.1, y + radius * 0.14, radius, fade(palette.ink, 0.22));
  pen.at({ x, y, scale: radius / 100, angle: random.between(0, TURN) }, () => {
    pen.disc(0, 0, 100, colour);
    pen.disc(0, 0, 91, CREAM);
    // Nine segments have 40 degrees each but span only about 35, and the cream disc shows between
    // them as pith.
    pen.around(9, () => pen.fill('M9 0L76 -24Q90 0 76 24Z', mix(colour, WHITE, random.between(0, 0.25))));
  });
}

function table(stage: Stage): void {
  const { pen, palette, random } = stage;
  band(pen, 0, FLOOR, pen.gradient([-600, 0], [600, FLOOR], [palette.sky, palette.zenith]));
  const weave = fade(palette.light, 0.1);
  const isChecked = random.chance(0.5);
  for (const line of across(160)) {
    // Checks are stripes 80 wide at every 160 in both directions. Where two cross, the weave lies
    // double, and its opacity rises from 0.1 to 0.19.
    pen.box(line, 0, isChecked ? 80 : 4, FLOOR, weave);
    if (isChecked) pen.box(-EDGE, line, 2 * EDGE, 80, weave);
  }
  for (const { x, y } of scatter(stage, 22, 0, FLOOR)) leaf(stage, x, y, random.between(0.6, 1.1));
}

/** Lays the table around a plate in the middle, on which `serve` draws within a radius of 280. */
function meal(stage: Stage, serve: () => void): void {
  const { pen, palette, random } = stage;
  table(stage);
  for (const [x, y] of [
    [-700, 190],
    [-780, 760],
    [720, 800],
    [660, 170],
    [-600, 900],
  ] as const)
    citrus(stage, x, y, random.between(70, 135));
  pen.at({ y: 470 }, () => {
    pen.stroke(
      'M-440 250V-80M-468 -210V-120q28 60 56 0V-210M-440 -210V-80M436 250V-210q50 80 6 220',
      15,
      palette.light,
    );
    // Like the cutlery, the shadow stays outside the turn below, so it falls to the lower right
    // for every dish.
    pen.disc(20, 28, 345, fade(palette.ink, 0.28));
    pen.disc(0, 0, 340, CREAM);
    pen.stroke(circle(0, 0, 318), 6, palette.accent);
    // The dish is turned at random, so `serve` must not rely on which way is up.
    pen.at({ angle: random.between(0, TURN) }, serve);
  });
}

export const pizza: Scene = (stage) => {
  const { pen, random } = stage;
  meal(stage, () => {
    pen.disc(0, 0, 290, '#e5a04c');
    pen.disc(0, 0, 254, '#d6402b');
    // The overlapping discs reach 229 to 249 from the centre, which gives the cheese a ragged edge
    // inside the sauce at 254. The disc of 160 below fills the hole they leave.
    pen.around(14, () => pen.disc(random.between(165, 185), 0, 64, '#ffd970'));
    pen.disc(0, 0, 160, '#ffd970');
    pen.around(12, (index) => {
      // Indices 0, 3, 6 and 9 go to an inner ring at 80, the other eight to an outer one at 180.
      pen.disc(index % 3 ? 180 : 80, 0, 34, '#c9332a');
      pen.stroke(circle(random.between(90, 220), 48, 9), 7, '#35262b');
      if (index % 2) leaf(stage, random.between(50, 190), 20, 0.7);
    });
    // The cuts come last, so that they run through the toppings as well.
    pen.around(8, () => pen.stroke('M0 0H288', 3, fade('#7a3514', 0.45)));
  });
};

export const noodles: Scene = (stage) => {
  const { pen, palette, random } = stage;
  meal(stage, () => {
    pen.disc(0, 0, 296, palette.ink);
    pen.disc(0, 0, 266, '#d9822e');
    pen.around(9, () => {
      // Each nest begins with a disc in the colour of the broth that wipes out part of the nest
      // before it, so the strands seem to pass under one another.
      pen.disc(100, 0, 104, '#d9822e');
      for (const radius of [30, 52, 74, 96]) pen.stroke(circle(100, 0, radius), 13, '#ffe19a');
    });
    for (const [x, y] of [
      [-120, -110],
      [-5, -165],
    ] as const) {
      pen.oval(x, y, 58, 74, WHITE);
      pen.disc(x, y + 8, 33, '#ffa41f');
    }
    for (const angle of [1.5, 1.9, 2.3, 2.7]) leaf(stage, ...polar(angle, 175), 1.6);
    pen.around(9, () => pen.stroke(circle(random.between(20, 110), 0, 11), 7, '#d9302a'));
    // Longer than the bowl and drawn last, so the sticks lie across it.
    pen.stroke('M130 -360L200 400M180 -360L290 380', 14, '#6b3420');
  });
};

export const tart: Scene = (stage) => {
  const { pen } = stage;
  meal(stage, () => {
    // Centres are about 60 apart and the discs 72 wide, so they merge into a scalloped rim; the
    // cream then covers their inner halves.
    pen.around(26, () => pen.disc(250, 0, 36, '#d9953f'));
    pen.disc(0, 0, 246, '#ffe9b8');
    for (const [count, radius] of [
      [14, 190],
      [7, 82],
    ] as const) {
      pen.around(count, () => {
        pen.at({ x: radius }, () => {
          pen.fill('M48 0Q20 -46 -22 -32Q-44 0 -22 32Q20 46 48 0', '#e02f44');
          pen.fill('M28 0Q10 -18 -14 -12Q-22 0 -14 12Q10 18 28 0', '#ff8f94');
        });
        // Places the berries at 144 for the outer ring and 122 for the inner one, both between the
        // fruit at 190 and at 82.
        pen.disc(radius * 0.2 + 106, 34, 17, '#39377d');
      });
    }
    for (const x of [-12, 12]) leaf(stage, x, 0, 0.9);
  });
};

export const coffee: Scene = (stage) => {
  const { pen, palette } = stage;
  meal(stage, () => {
    pen.disc(10, 16, 240, fade(palette.ink, 0.18));
    // The handle starts at 200, inside the cup's radius of 236, so the cup drawn next hides the
    // joint.
    pen.box(200, -34, 130, 68, palette.land, 30);
    pen.disc(0, 0, 236, palette.land);
    pen.disc(0, 0, 208, '#6b3a1e');
    pen.glow(0, 0, 208, '#f0b070', 1);
    for (const [y, scale] of [
      [70, 1.3],
      [0, 1],
      [-68, 0.7],
    ] as const) {
      const heart = 'M0 60C-150 -10 -70 -90 0 -34C70 -90 150 -10 0 60';
      pen.at({ y, scale }, () => {
        // The fill covers the inner half of this stroke and leaves an outline of 10. Each smaller
        // heart also overlaps the one before it.
        pen.stroke(heart, 20, '#a5693a');
        pen.fill(heart, CREAM);
      });
    }
  });
};

export const market: Scene = (stage) => {
  const { random } = stage;
  table(stage);
  for (const row of [0, 1, 2, 3]) {
    // Even rows are shifted by 185, half the spacing, so the fruits lie staggered. The largest
    // radius of 175 keeps neighbours in a row apart, as 350 is less than 370.
    for (const x of across(370))
      citrus(stage, x + (row % 2 ? 0 : 185), 130 + row * 320 + random.between(-25, 25), random.between(100, 175));
  }
};
