import type { ClipName } from '../tracks';
import { advertisements } from './advertisements';
import type { Frame, Outline } from './landscape';
import { birds, curtain, ground, hills, sky, stars, sun } from './landscape';

/** From the farthest to the nearest, each with the colours of its crest and its foot. */
type Layers = readonly (readonly [string, string])[];

/** Flat shapes that move slowly: they look calm on a big screen and cost the encoder next to nothing. */
export const SCENES: Record<ClipName, (frame: Frame) => void> = {
  dunes,
  sea,
  peaks,
  aurora,
  advertisements,
  // The only one with its sun in the middle, which is all that an upright picture has room for.
  upright: peaks,
};

function dunes(frame: Frame): void {
  sky(frame, 660, ['#3b2a68', '#a8487a', '#f2795c', '#ffc777']);
  sun(frame, { x: 1280, y: 470 + 14 * Math.sin(frame.phase) }, 110, '#fff0c4');
  birds(frame, { x: 620, y: 330 }, '#40224d');
  ranges(frame, 630, (depth) => hills(`dunes ${depth}`, 22 + 10 * depth, (angle) => Math.sin(angle * 0.7), 2), [
    ['#ee8d62', '#f7b070'],
    ['#d56459', '#e9875f'],
    ['#a44358', '#c55c58'],
    ['#682c52', '#8a3a55'],
    ['#351a3e', '#27132f'],
  ]);
}

function sea(frame: Frame): void {
  sky(frame, 620, ['#1f74c4', '#5cb4e6', '#d9f2f2']);
  sun(frame, { x: 470, y: 260 }, 78, '#fffbe6');
  birds(frame, { x: 1280, y: 300 }, '#ffffff');
  const swells: Layers = [
    ['#7fd3dc', '#4fb6cc'],
    ['#45b7cd', '#2492b8'],
    ['#2398bd', '#146fa0'],
    ['#1175a6', '#0b5085'],
    ['#0a5086', '#062f5c'],
  ];
  for (const [depth, colours] of swells.entries()) {
    const y = 610 + 46 * depth + 11 * depth ** 2;
    const outline: Outline = (x) => {
      const angle = x / (70 + 45 * depth) + 2 * depth;
      return y + (2 + 6 * depth) * (Math.sin(angle - 2 * frame.phase) + 0.5 * Math.sin(0.6 * angle + frame.phase));
    };
    ground(frame, outline, y - 20, colours);
  }
}

function peaks(frame: Frame): void {
  sky(frame, 600, ['#6fb3b0', '#cfe3bd', '#fdeeb8']);
  sun(frame, { x: 900, y: 300 + 12 * Math.cos(frame.phase) }, 84, '#fffdf0');
  ranges(frame, 520, (depth) => hills(`peaks ${depth}`, 100 - 14 * depth, zigzag, 4), [
    ['#9cc4ae', '#e2ecc4'],
    ['#68a596', '#b9d8b4'],
    ['#3d827b', '#84b79e'],
    ['#215d5e', '#4a8a7c'],
    ['#0f3a40', '#0a262d'],
  ]);
  birds(frame, { x: 1400, y: 250 }, '#215d5e');
}

function aurora(frame: Frame): void {
  const { phase } = frame;
  sky(frame, 860, ['#060a24', '#0e1c4a', '#1d4a6e']);
  stars(frame);
  curtain(frame, (x) => 430 + 90 * Math.sin(x / 380 + phase + 2) + 30 * Math.sin(x / 170 - phase), 420, '#9a6cf0');
  curtain(frame, (x) => 620 + 100 * Math.sin(x / 330 - phase) + 34 * Math.sin(x / 140 + 2 * phase), 480, '#45f0b0');
  ranges(frame, 800, (depth) => hills(`aurora ${depth}`, 70 - 18 * depth, zigzag, 4), [
    ['#142f52', '#285578'],
    ['#0b1b38', '#173556'],
    ['#050c1e', '#030713'],
  ]);
}

/** The camera sways from side to side, and near ranges pass faster than far ones. */
function ranges(frame: Frame, farthestY: number, hillsAt: (depth: number) => Outline, layers: Layers): void {
  for (const [depth, colours] of layers.entries()) {
    const y = farthestY + (depth * (990 - farthestY)) / (layers.length - 1);
    const sway = (16 + 34 * depth) * Math.sin(frame.phase);
    const outline = hillsAt(depth);
    ground(frame, (x) => y + outline(x + sway), y - 80, colours);
  }
}

function zigzag(angle: number): number {
  return Math.asin(0.99 * Math.sin(angle)) * (2 / Math.PI);
}
