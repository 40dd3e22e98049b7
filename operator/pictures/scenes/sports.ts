/*
 * Paints sporting pictures, each by a function that takes a stage and draws on its pen from the
 * back to the front, so that later shapes cover earlier ones. The two grounds share a backdrop of
 * sky, crowd and floodlights, and three other pictures or foregrounds share one routine for a
 * shaded ball. Nothing is returned or kept between calls: the order of the calls on the pen makes
 * the picture.
 */
import { fade, mix, WHITE } from '../art/colour';
import { circle, outline, polar, TURN } from '../art/Pen';
import { beam, sky, sun } from '../art/sky';
import type { Scene, Stage } from '../art/stage';
import { across, band, EDGE, FLOOR, scatter } from '../art/stage';
import { knoll, ridge, rolling } from '../art/terrain';

/** Draws `markings` within a radius of 100, on a ball with its own shading. */
function ball({ pen, palette, random }: Stage, y: number, radius: number, colour: string, markings: () => void): void {
  pen.at({ y, scale: radius / 100 }, () => {
    pen.disc(0, 0, 100, colour);
    // The random angle turns the markings alone. The shading is drawn outside it, so the dark side
    // stays at the lower right, and it comes last so that it darkens the markings too.
    pen.inside(circle(0, 0, 100), () => pen.at({ angle: random.between(0, TURN) }, markings));
    pen.disc(
      0,
      0,
      100.4,
      pen.gradient([-40, -70], [50, 95], [fade(palette.ink, 0), fade(palette.ink, 0.12), fade(palette.ink, 0.7)]),
    );
  });
}

function stands(stage: Stage): void {
  const { pen, palette, random } = stage;
  sky(stage, 560);
  // The height of the back row, where a smaller y is higher up: 470 in the middle, and 400 at 700
  // to either side.
  const rim = (x: number) => 470 - x ** 2 / 7000;
  ridge(stage, rim, 0.85);
  for (const { x, y } of scatter(stage, 1300, 0, 1)) {
    const fan = fade(random.pick([palette.light, palette.accent, palette.horizon]), random.between(0.15, 0.75));
    // Whatever x is, a y of 0 lands 20 below the rim and a y of 1 lands at 640, just under the
    // upper edge of the band that is drawn later from 636.
    pen.disc(x, rim(x) + 20 + y * (620 - rim(x)), 3.6, fan);
  }
  for (const x of [-760, -300, 300, 760]) {
    const y = rim(x) - 230;
    pen.stroke(`M${x} ${y}v240`, 8, palette.ink);
    beam(stage, { x, y, angle: x / 1100 }, 380, palette.light);
    pen.glow(x, y, 280, palette.light, 0.75);
    for (const column of [-33, -11, 11, 33])
      pen.fill(circle(x + column, y - 11, 9) + circle(x + column, y + 11, 9), WHITE);
  }
  band(pen, 636, 662, palette.accent);
}

export const stadium: Scene = (stage) => {
  const { pen, palette } = stage;
  stands(stage);
  band(pen, 660, FLOOR, pen.downwards(660, 1150, '#4cc467', '#17803f', mix('#0b4a2c', palette.ink, 0.5)));
  // Multiplying x by 3.4 at the floor spreads the stripes towards the viewer: one that spans 240
  // to 360 at the top spans 816 to 1224 at the bottom.
  for (const x of across(240))
    pen.fill(`M${x} 660h120L${(x + 120) * 3.4} ${FLOOR}H${x * 3.4}Z`, fade(palette.ink, 0.13));
  pen.stroke(
    `M${-EDGE} 684H${EDGE}M0 684V${FLOOR}M-520 850a520 105 0 1 0 1040 0a520 105 0 1 0 -1040 0`,
    6,
    fade(WHITE, 0.65),
  );
  pen.oval(20, 868, 165, 26, fade(palette.ink, 0.55));
  // Corner 0 lies at (33, 0), which is where the seam below starts.
  const patch = outline([0, 1, 2, 3, 4].map((corner) => polar((corner * TURN) / 5, 33)));
  ball(stage, 715, 155, WHITE, () => {
    pen.fill(patch, palette.ink);
    pen.around(5, () => {
      pen.stroke('M33 0H62L80 30L53 67', 2, palette.ink);
      pen.fill('M60 0L79 -29L110 -20V20L79 29Z', palette.ink);
    });
  });
};

export const track: Scene = (stage) => {
  const { pen, palette } = stage;
  stands(stage);
  band(pen, 660, FLOOR, pen.downwards(660, 1150, '#f07a4d', '#b83a2c', mix('#7a1f22', palette.ink, 0.5)));
  for (const x of across(90)) pen.fill(`M${x + 44} 662h3L${(x + 45) * 7 + 9} ${FLOOR}h-18Z`, fade(WHITE, 0.75));
  pen.oval(0, 880, 170, 18, fade(palette.ink, 0.45));
  pen.glow(0, 560, 380, palette.light, 0.6);
  pen.stroke('M-12 660L-70 750L-180 735l-12 26M-6 660L100 690L80 820l34 12', 36, palette.ink);
  pen.stroke('M34 530L104 590L160 536M26 530L-60 540L-96 610', 26, palette.ink);
  pen.stroke('M28 536L-8 650', 64, palette.ink);
  pen.disc(58, 466, 32, palette.ink);
};

export const tennis: Scene = (stage) => {
  const { pen, palette, random } = stage;
  const court = random.pick(['#d1603a', '#2668b8', '#2f8f57', '#5b46a8']);
  band(pen, 0, FLOOR, pen.gradient([-700, 0], [700, FLOOR], [mix(court, WHITE, 0.12), mix(court, palette.ink, 0.5)]));
  pen.at({ y: 500, angle: random.between(-0.6, -0.25) }, () => {
    pen.stroke('M-1600 -330H1600M-1600 380H1600M-560 -330V380M-560 30H-1600M640 -1200V1200', 18, fade(WHITE, 0.85));
    // Two passes draw the same racket: first its shadow, moved by 26 both ways, then the racket
    // itself over it.
    for (const [offset, colour] of [
      [26, fade(palette.ink, 0.3)],
      [0, palette.ink],
    ] as const) {
      pen.at({ x: offset - 60, y: offset - 70 }, () => {
        const head = 'M-175 0a175 230 0 1 0 350 0a175 230 0 1 0 -350 0';
        pen.inside(head, () => {
          // The strings run past the head, so they have to be drawn inside its outline. An offset
          // of 0 counts as false, which gives the white strings to the racket and not to its
          // shadow.
          for (let line = -240; line < 240; line += 30)
            pen.stroke(`M${line} -240v480M-240 ${line}h480`, 3, offset ? colour : fade(WHITE, 0.8));
        });
        pen.stroke(`${head}M-100 192L0 380L100 192M0 380V680`, 24, colour);
      });
    }
  });
  pen.disc(24, 490, 84, fade(palette.ink, 0.35));
  ball(stage, 460, 84, '#dff23d', () => pen.stroke(circle(-125, 0, 88) + circle(125, 0, 88), 7, WHITE));
};

export const basketball: Scene = (stage) => {
  const { pen, palette } = stage;
  band(pen, 0, FLOOR, pen.downwards(0, 1000, palette.zenith, palette.sky, palette.ink));
  pen.glow(0, 400, 900, palette.horizon, 0.7);
  for (const x of [-700, 700]) beam(stage, { x, y: -40, angle: x / 800 }, 260, palette.light);
  pen.box(-350, 190, 700, 450, fade(palette.light, 0.12), 20);
  pen.stroke('M-350 190H350V640H-350ZM-130 400H130V590H-130Z', 12, fade(palette.light, 0.85));
  ball(stage, 380, 135, '#f5822b', () =>
    pen.stroke(`M-100 0H100M0 -100V100${circle(-135, 0, 92)}${circle(135, 0, 92)}`, 4, palette.ink),
  );
  // Each pass draws two mirrored strands from y = 610 down to 850. For a knot of -3 they start at
  // -165 and 165, and first move 78 inwards.
  for (let knot = -3; knot < 3; knot++) {
    pen.stroke(
      `M${knot * 55} 610l${48 - knot * 10} 80l-42 80l32 80M${-knot * 55} 610l${knot * 10 - 48} 80l42 80l-32 80`,
      5,
      palette.light,
    );
  }
  // Comes after the net because it covers the upper ends of the strands.
  pen.stroke('M-175 606H175', 20, '#f0502a');
};

export const cycling: Scene = (stage) => {
  const { pen, palette, random } = stage;
  sky(stage, 720);
  sun(stage, 0, 520, random.between(240, 300));
  for (const layer of [0, 1]) ridge(stage, rolling(random, 720 + layer * 100, 50, 0.45), 0.2 + layer * 0.28);
  const climb = knoll(800, 220, 1000);
  ridge(stage, climb, 1);
  for (const [x, scale] of [
    [-600, 0.9],
    [0, 1.25],
  ] as const) {
    // The curve that forms the ground also gives each rider's height. The wheels reach down to
    // about 0 in the rider's own coordinates, so they stay on the slope at either scale.
    pen.at({ x, y: climb(x), scale, angle: x / 3200 }, () => {
      pen.stroke(
        `${circle(-95, -62, 60)}${circle(95, -62, 60)}M-95 -62H-10L68 -150H-42ZM-10 -62L-48 -170M95 -62L62 -172h30`,
        8,
        palette.ink,
      );
      pen.stroke('M-48 -188L14 -140L-8 -70M42 -232L56 -186L90 -174', 20, palette.ink);
      pen.stroke('M-44 -192Q-14 -240 38 -234', 42, palette.ink);
      pen.disc(82, -256, 21, palette.ink);
    });
  }
};
