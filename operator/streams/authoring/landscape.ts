import type { SKRSContext2D } from '@napi-rs/canvas';
import { Random } from '../../random';

export const WIDTH = 1920;
export const HEIGHT = 1080;
export const TURN = 2 * Math.PI;

/** `phase` runs through one turn in a loop. Whatever moves takes a whole multiple of it, so the loop has no seam. */
export interface Frame {
  readonly context: SKRSContext2D;
  readonly phase: number;
}

export interface Point {
  readonly x: number;
  readonly y: number;
}

/** The height of a line at each x. */
export type Outline = (x: number) => number;

export function sky({ context }: Frame, horizonY: number, colours: readonly string[]): void {
  context.fillStyle = spread(context.createLinearGradient(0, 0, 0, horizonY), colours);
  context.fillRect(0, 0, WIDTH, HEIGHT);
}

/** `colour` has six hexadecimal digits. */
export function sun(frame: Frame, { x, y }: Point, radius: number, colour: string): void {
  const { context, phase } = frame;
  const glow = context.createRadialGradient(x, y, radius, x, y, radius * (4 + 0.3 * Math.sin(phase)));
  context.fillStyle = spread(glow, [`${colour}70`, `${colour}30`, `${colour}0c`, `${colour}00`]);
  context.fillRect(0, 0, WIDTH, HEIGHT);
  disc(frame, { x, y }, radius, colour);
}

export function stars(frame: Frame): void {
  const random = new Random('stars');
  for (let count = 0; count < 90; count++) {
    const centre = { x: random.between(0, WIDTH), y: random.between(0, 700) };
    const brightness = 0.6 + 0.3 * Math.sin(2 * frame.phase + random.between(0, TURN));
    disc(frame, centre, random.between(1.2, 2.6), `rgba(255, 255, 255, ${brightness.toFixed(3)})`);
  }
}

export function birds({ context, phase }: Frame, flock: Point, colour: string): void {
  const random = new Random('birds');
  context.strokeStyle = colour;
  context.lineWidth = 3;
  context.lineCap = 'round';
  for (let count = 0; count < 5; count++) {
    const lag = random.between(0, 1.5);
    const x = flock.x + random.between(-160, 160) + 220 * Math.sin(phase + lag);
    const y = flock.y + random.between(-70, 70) + 30 * Math.sin(2 * phase + lag);
    const span = random.between(14, 24);
    const tipY = y - span * (0.2 + 0.35 * Math.sin(12 * phase + 4 * lag));
    context.beginPath();
    context.moveTo(x - span, tipY);
    context.quadraticCurveTo(x - span / 3, y - span / 2, x, y);
    context.quadraticCurveTo(x + span / 3, y - span / 2, x + span, tipY);
    context.stroke();
  }
}

/** Fills everything below the outline, with colours that run from `topY` downwards. */
export function ground({ context }: Frame, outline: Outline, topY: number, colours: readonly string[]): void {
  context.fillStyle = spread(context.createLinearGradient(0, topY, 0, topY + 320), colours);
  context.beginPath();
  context.moveTo(0, HEIGHT);
  for (let x = 0; x <= WIDTH; x += 2) context.lineTo(x, outline(x));
  context.lineTo(WIDTH, HEIGHT);
  context.fill();
}

/** A curtain of light that is brightest at its hem and fades upwards. `colour` has six hexadecimal digits. */
export function curtain({ context }: Frame, hem: Outline, height: number, colour: string): void {
  const shades = [`${colour}00`, `${colour}10`, `${colour}30`, `${colour}60`, `${colour}b0`, `${colour}00`];
  for (let x = 0; x < WIDTH; x += 2) {
    const topY = hem(x) - height;
    context.fillStyle = spread(context.createLinearGradient(0, topY, 0, topY + height), shades);
    context.fillRect(x, topY, 2, height);
  }
}

/** Hills around zero, of about the given height: waves of a shape, each shorter and lower than the one before. */
export function hills(seed: string, height: number, shape: (angle: number) => number, octaves: number): Outline {
  const random = new Random(seed);
  const waves = Array.from({ length: octaves }, (_, octave) => ({
    length: random.between(130, 200) / 2.1 ** octave,
    height: height / 2.4 ** octave,
    offset: random.between(0, TURN),
  }));
  return (x) => waves.reduce((y, wave) => y + wave.height * shape(x / wave.length + wave.offset), 0);
}

function disc({ context }: Frame, { x, y }: Point, radius: number, colour: string): void {
  context.fillStyle = colour;
  context.beginPath();
  context.arc(x, y, radius, 0, TURN);
  context.fill();
}

function spread<Gradient extends CanvasGradient>(gradient: Gradient, colours: readonly string[]): Gradient {
  for (const [index, colour] of colours.entries()) gradient.addColorStop(index / (colours.length - 1), colour);
  return gradient;
}
