import { fitText, TYPEFACES } from '../../pictures/art/lettering';
import { SPOT_S, SPOTS } from '../adBreaks';
import type { Frame } from './landscape';
import { HEIGHT, TURN, WIDTH } from './landscape';

/** One loud card after the other, each with a bar that runs out: nobody takes them for the film. */
export function advertisements({ context, phase }: Frame): void {
  const progress = (phase / TURN) * SPOTS.length;
  const { brand, slogan, colour } = SPOTS[Math.floor(progress)] ?? SPOTS[0];
  const left = 1 - (progress % 1);
  context.fillStyle = colour;
  context.fillRect(0, 0, WIDTH, HEIGHT);

  context.fillStyle = '#ffffff';
  context.textAlign = 'center';
  const write = (text: string, face: keyof typeof TYPEFACES, size: number, y: number) =>
    fitText(context, text, TYPEFACES[face], { width: 1600, height: size * 1.3, largestSize: size }).draw(WIDTH / 2, y);
  write(`Advertisement · ${Math.ceil(left * SPOT_S)}`, 'wide', 48, 200);
  write(brand, 'round', 200, 470);
  write(slogan, 'serif', 80, 660);
  context.fillRect(560, 800, 800 * left, 16);
}
