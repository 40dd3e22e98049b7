import type { SKRSContext2D } from '@napi-rs/canvas';
import { Path2D } from '@napi-rs/canvas';
import type { Colour } from './colour';
import { fade } from './colour';

export type Paint = SKRSContext2D['fillStyle'];
export type Point = readonly [x: number, y: number];

export const TURN = 2 * Math.PI;

interface Placement {
  readonly x?: number;
  readonly y?: number;
  readonly scale?: number;
  readonly angle?: number;
}

export function polar(angle: number, radius: number): Point {
  return [Math.cos(angle) * radius, Math.sin(angle) * radius];
}

export function outline(points: readonly Point[]): string {
  return `M${points.join(' ')}`;
}

export function circle(x: number, y: number, radius: number): string {
  return `M${x - radius} ${y}a${radius} ${radius} 0 1 0 ${2 * radius} 0a${radius} ${radius} 0 1 0 ${-2 * radius} 0`;
}

/** Draws one shape a call. Paths are written as in SVG. */
export class Pen {
  constructor(readonly context: SKRSContext2D) {}

  fill(path: string, paint: Paint): void {
    this.context.fillStyle = paint;
    this.context.fill(new Path2D(path));
  }

  stroke(path: string, width: number, paint: Paint): void {
    Object.assign(this.context, { strokeStyle: paint, lineWidth: width, lineCap: 'round', lineJoin: 'round' });
    this.context.stroke(new Path2D(path));
  }

  box(x: number, y: number, width: number, height: number, paint: Paint, cornerRadius = 0): void {
    this.context.fillStyle = paint;
    this.context.beginPath();
    this.context.roundRect(x, y, width, height, cornerRadius);
    this.context.fill();
  }

  oval(x: number, y: number, radiusX: number, radiusY: number, paint: Paint): void {
    this.context.fillStyle = paint;
    this.context.beginPath();
    this.context.ellipse(x, y, radiusX, radiusY, 0, 0, TURN);
    this.context.fill();
  }

  disc(x: number, y: number, radius: number, paint: Paint): void {
    this.oval(x, y, radius, radius, paint);
  }

  glow(x: number, y: number, radius: number, colour: Colour, opacity: number): void {
    const gradient = this.context.createRadialGradient(x, y, 0, x, y, radius);
    for (const stop of [0, 0.15, 0.3, 0.5, 0.75, 1])
      gradient.addColorStop(stop, fade(colour, opacity * (1 - stop) ** 2));
    this.disc(x, y, radius, gradient);
  }

  gradient(from: Point, to: Point, colours: readonly string[]): Paint {
    const gradient = this.context.createLinearGradient(...from, ...to);
    for (const [index, colour] of colours.entries()) gradient.addColorStop(index / (colours.length - 1), colour);
    return gradient;
  }

  downwards(top: number, bottom: number, ...colours: string[]): Paint {
    return this.gradient([0, top], [0, bottom], colours);
  }

  at({ x = 0, y = 0, scale = 1, angle = 0 }: Placement, draw: () => void): void {
    this.context.save();
    this.context.translate(x, y);
    this.context.rotate(angle);
    this.context.scale(scale, scale);
    draw();
    this.context.restore();
  }

  /** Draws once for each of `count` directions, turned evenly around the origin. */
  around(count: number, draw: (index: number) => void): void {
    for (let index = 0; index < count; index++) this.at({ angle: (index * TURN) / count }, () => draw(index));
  }

  inside(path: string, draw: () => void): void {
    this.context.save();
    this.context.clip(new Path2D(path));
    draw();
    this.context.restore();
  }
}
