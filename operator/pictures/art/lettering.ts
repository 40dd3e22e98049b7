import { createRequire } from 'node:module';
import type { SKRSContext2D } from '@napi-rs/canvas';
import { GlobalFonts } from '@napi-rs/canvas';

export interface Typeface {
  /** Font files as "<package>-<subset>-<weight>", tried in this order for each character. */
  readonly fonts: readonly string[];
  readonly isUpperCase: boolean;
  /** Both in em. */
  readonly tracking: number;
  readonly lineHeight: number;
}

function typeface(family: string, weight: number, style: Omit<Typeface, 'fonts'>): Typeface {
  // Only Rubik has Hebrew letters.
  return { ...style, fonts: [`${family}-latin-${weight}`, `${family}-latin-ext-${weight}`, `rubik-hebrew-${weight}`] };
}

export const TYPEFACES = {
  condensed: typeface('oswald', 600, { isUpperCase: true, tracking: 0.03, lineHeight: 1.06 }),
  serif: typeface('playfair-display', 700, { isUpperCase: false, tracking: 0, lineHeight: 1.08 }),
  engraved: typeface('playfair-display', 600, { isUpperCase: true, tracking: 0.08, lineHeight: 1.12 }),
  wide: typeface('rubik', 500, { isUpperCase: true, tracking: 0.18, lineHeight: 1.22 }),
  round: typeface('rubik', 800, { isUpperCase: false, tracking: -0.015, lineHeight: 1.02 }),
};

const loadedFonts = new Set<string>();

/** Fonts are shared by all threads, so it is enough that one of them has loaded a file. */
function loadFont(font: string): void {
  if (loadedFonts.has(font)) return;
  loadedFonts.add(font);
  if (GlobalFonts.has(font)) return;
  const family = font.replace(/-(latin|hebrew).*/, '');
  const path = createRequire(import.meta.url).resolve(`@fontsource/${family}/files/${font}-normal.woff2`);
  if (!GlobalFonts.registerFromPath(path, font)) throw new Error(`Unreadable font ${font}`);
}

interface Room {
  readonly width: number;
  readonly height: number;
  readonly largestSize: number;
}

export interface TextBlock {
  readonly width: number;
  readonly height: number;
  /** Takes the y of the block's middle, and an x according to the context's `textAlign`. */
  draw(x: number, y: number): void;
}

const MEASURING_SIZE = 100;
const MOST_LINES = 6;

/** Breaks a text into the even lines that let it be largest in the room. */
export function fitText(context: SKRSContext2D, text: string, face: Typeface, room: Room): TextBlock {
  const isHebrew = /\p{Script=Hebrew}/u.test(text);
  const setSize = (size: number) => {
    context.font = `${size}px ${face.fonts.map((font) => `"${font}"`).join(', ')}`;
    context.letterSpacing = `${isHebrew ? 0 : size * face.tracking}px`;
    context.direction = isHebrew ? 'rtl' : 'ltr';
  };
  face.fonts.forEach(loadFont);
  setSize(MEASURING_SIZE);
  const widthInEm = (line: string) => context.measureText(line).width / MEASURING_SIZE;
  const words = (face.isUpperCase ? text.toUpperCase() : text).trim().split(/\s+/);

  let best = { lines: [''], size: 0, widest: 0 };
  for (let count = 1; count <= Math.min(words.length, MOST_LINES); count++) {
    const lines = breakEvenly(words, count);
    const widest = Math.max(...lines.map(widthInEm));
    const size = Math.min(room.largestSize, room.width / widest, room.height / (lines.length * face.lineHeight));
    // One more line has to be worth it.
    if (size > best.size * 1.12) best = { lines, size, widest };
  }

  const { lines, size, widest } = best;
  const pitch = size * face.lineHeight;
  return {
    width: widest * size,
    height: lines.length * pitch,
    draw(x, y) {
      setSize(size);
      const firstBaseline = y - ((lines.length - 1) * pitch) / 2 + size * 0.36;
      for (const [index, line] of lines.entries()) context.fillText(line, x, firstBaseline + index * pitch);
    },
  };
}

/** Each word goes to the line on which its middle would fall if all lines were equally long. */
function breakEvenly(words: readonly string[], count: number): string[] {
  const lineLength = (words.join(' ').length + 1) / count;
  const lines = Array.from({ length: count }, (): string[] => []);
  let position = 0;
  for (const word of words) {
    lines[Math.floor((position + word.length / 2) / lineLength)]?.push(word);
    position += word.length + 1;
  }
  return lines.filter((line) => line.length > 0).map((line) => line.join(' '));
}
