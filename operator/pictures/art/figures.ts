/*
 * Keeps figures as lists of path strings and fills them in the palette's ink. A figure is scaled
 * from its 100 units to the wanted height by silhouette, on which couple and backlit are built.
 * Since y grows downwards, the figures rise from their feet at 0 into negative y.
 */
import { circle } from './Pen';
import type { Stage } from './stage';

/**
 * Reaches from -98.4 down to -85.6, so it overlaps the neck, which starts at -87.
 */
const HEAD = circle(0, -92, 6.4);
const LEGS = 'M-9 -50L-8 -24L-9 -3L-12 0H-4L-2 -24L0 -40L3 -24L5 0H13L10 -3L9 -25L9 -50Z';
const ARMS =
  'M-3 -87L-3 -84Q-12 -82 -13 -77L-16 -60L-15 -46H-12L-12 -60L-9 -70H9L12 -60L12 -46H15L16 -60L13 -77Q12 -82 3 -84V-87Z';
/**
 * The last path is the torso. It ends at -48, just below the top of the legs at -50, so no gap
 * shows at the waist.
 */
const PERSON = [HEAD, LEGS, ARMS, 'M-10 -78H10L8 -60L9 -48H-9L-8 -60Z'];

/** Each is 100 high and stands on the origin. Its parts are filled one by one, so that overlaps leave no holes. */
const FIGURES = {
  person: PERSON,
  woman: [...PERSON, 'M-7 -62H7Q13 -40 25 -24Q4 -17 -14 -22Z', 'M0 -99Q9 -98 9 -89Q12 -82 19 -80Q8 -76 0 -84Z'],
  detective: [
    ...PERSON,
    'M-11 -80H11L12 -56L21 -24L-15 -22L-12 -56Z',
    'M-13 -94L-7 -97L-5 -104L0 -103L5 -104L7 -97L13 -96Q0 -91 -13 -94',
  ],
  wanderer: [...PERSON, 'M-11 -82H10Q20 -52 46 -26Q30 -28 22 -18Q4 -22 -13 -16Z', 'M-19 0L-16 -108H-14L-17 0Z'],
  stag: [
    'M-34 -46Q-28 -54 -12 -51L10 -53Q17 -58 19 -69L13 -76L21 -73L27 -74L39 -66L38 -63L29 -62Q29 -46 21 -35L19 -18L20 0H17L14 -18L12 -30L9 -16L8 0H5L6 -31Q-6 -28 -17 -33L-21 -19L-17 0H-20L-26 -19L-25 -28L-32 -18L-32 0H-35L-36 -20L-33 -32Q-36 -40 -38 -42Z',
    'M22 -72Q8 -82 7 -98L11 -88L15 -98L13 -85L18 -80L20 -91L21 -78L24 -75Q31 -80 29 -92L33 -85Q37 -91 36 -102Q41 -91 35 -82L43 -85Q36 -77 27 -72Z',
  ],
  giraffe: [
    'M-22 -42Q-18 -49 -4 -52Q8 -60 19 -92L18 -100L21 -96L23 -100L24 -95L34 -89L33 -86L24 -88Q17 -64 12 -46L10 -34L13 0H10L5 -33L2 0H-1V-34L-12 -34L-13 -18L-10 0H-13L-17 -20L-17 -30L-21 -18L-23 0H-26L-24 -20L-22 -37L-27 -24Z',
  ],
  camel: [
    'M-38 -46Q-34 -60 -24 -62Q-12 -80 2 -64Q10 -56 20 -54Q28 -54 29 -70Q31 -78 40 -76L50 -72L49 -67L39 -67Q38 -42 14 -40L16 -22L22 0H17L11 -21L7 -36L4 -20L0 0H-4L0 -22L-1 -38L-20 -40L-22 -22L-16 0H-21L-28 -22L-28 -34L-34 -20L-37 0H-41L-39 -22Z',
    'M-22 -64L-18 -88H-8L0 -64Z',
    circle(-13, -93, 5),
  ],
};

/**
 * Follows the keys above, so a new entry there is accepted as a figure at once.
 */
export type Figure = keyof typeof FIGURES;

export function silhouette({ pen, palette }: Stage, figure: Figure, x: number, y: number, height: number): void {
  // The 2 is in the caller's units and is not scaled, so feet sink equally deep into the ground at
  // every height.
  pen.at({ x, y: y + 2, scale: height / 100 }, () => {
    for (const part of FIGURES[figure]) pen.fill(part, palette.ink);
  });
}

/**
 * Both stand on the same y, 0.28 heights apart: at height 200 they are at x -28 and 28, and the
 * second is 186 high.
 */
export function couple(stage: Stage, y: number, height: number): void {
  silhouette(stage, 'person', -height * 0.14, y, height);
  silhouette(stage, 'woman', height * 0.14, y, height * 0.93);
}

/** A figure lit from behind, whose shadow falls towards the viewer. */
export function backlit(stage: Stage, figure: Figure, y: number, height: number): void {
  const { pen } = stage;
  pen.at({ y }, () => {
    // The negative vertical scale flips the figure below its feet and the shear slants it: the
    // point (0, -100) lands at (25, 110).
    pen.context.transform(1.1, 0, -0.25, -1.1, 0, 0);
    pen.context.globalAlpha = 0.55;
    silhouette(stage, figure, 0, 0, height);
  });
  // Comes after the shadow, so that the figure covers the place where the two meet.
  silhouette(stage, figure, 0, y, height);
}
