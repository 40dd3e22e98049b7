/*
 * Paints each listed motif once on a small canvas and expects no see-through pixel, reporting
 * offenders by scene name; a scene that throws fails the test too.
 */
import { createCanvas } from '@napi-rs/canvas';
import { expect, it } from 'vitest';
import { Random } from '../../random';
import { Pen } from '../art/Pen';
import { EDGE, FLOOR } from '../art/stage';
import { REPERTOIRE } from './repertoire';

it('has no scene that fails or leaves a hole in the stage', () => {
  const [width, height] = [EDGE / 10, FLOOR / 20];
  const withHoles = Object.values(REPERTOIRE)
    .flat()
    .filter(({ scene, palettes }, index) => {
      const context = createCanvas(width, height).getContext('2d');
      // Maps x from -EDGE to EDGE and y from 0 to FLOOR onto the canvas.
      context.setTransform(1 / 20, 0, 0, 1 / 20, width / 2, 0);
      const random = new Random(`${index}`);
      scene({ pen: new Pen(context), palette: random.pick(palettes), random });
      // Bytes run red, green, blue, alpha, so every fourth one is tested; below 128 is roughly
      // under half opaque.
      return context.getImageData(0, 0, width, height).data.some((value, byte) => byte % 4 === 3 && value < 128);
    });
  expect(withHoles.map(({ scene }) => scene.name)).toEqual([]);
});
