import { fitText, TYPEFACES } from '../../pictures/art/lettering';
import { SPOTS } from '../adBreaks';
import type { Frame } from './landscape';
import { HEIGHT, TURN, WIDTH } from './landscape';

/** One loud card after the other, which nobody takes for the film. They stand still, and so cost few bytes. */
export function advertisements({ context, phase }: Frame): void {
  const progress = (phase / TURN) * SPOTS.length;
  const { brand, slogan, colour } = SPOTS[Math.floor(progress)] ?? SPOTS[0];
  context.fillStyle = colour;
  context.fillRect(0, 0, WIDTH, HEIGHT);

  context.fillStyle = '#ffffff';
  context.textAlign = 'center';
  const write = (text: string, face: keyof typeof TYPEFACES, size: number, y: number) =>
    fitText(context, text, TYPEFACES[face], { width: 1600, height: size * 1.3, largestSize: size }).draw(WIDTH / 2, y);
  write('Advertisement', 'wide', 48, 360);
  write(brand, 'round', 120, 520);
  write(slogan, 'round', 46, 640);
}
