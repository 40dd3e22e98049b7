import type { Genre } from '../genre';
import { GENRES } from '../genre';

const PICTURE_KINDS = [
  'poster',
  'still',
  'square',
  'upright',
  'card',
  /** Leaves room for a text at its left. */
  'banner',
  'mirroredBanner',
  'backdrop',
  'logo',
  'crest',
  'avatar',
  'missing',
] as const;

export type PictureKind = (typeof PICTURE_KINDS)[number];

/** All that a picture is drawn from. One seed and genre give the same scene in every shape. */
export interface PictureSubject {
  /** A `missing` picture has an address like any other, which answers 404. */
  readonly kind: PictureKind;
  readonly seed: string;
  readonly genre: Genre;
  /** Written on posters, logos and crests only. */
  readonly title?: string;
}

export interface Size {
  readonly width: number;
  readonly height: number;
}

export const ORIGINAL_SIZES: Readonly<Record<PictureKind, Size>> = {
  poster: { width: 1000, height: 1500 },
  still: { width: 1920, height: 1080 },
  square: { width: 1080, height: 1080 },
  upright: { width: 1080, height: 1920 },
  card: { width: 1600, height: 1100 },
  banner: { width: 1920, height: 1080 },
  mirroredBanner: { width: 1920, height: 1080 },
  backdrop: { width: 1920, height: 1080 },
  logo: { width: 640, height: 360 },
  crest: { width: 480, height: 480 },
  avatar: { width: 512, height: 512 },
  missing: { width: 1920, height: 1080 },
};

export const PICTURES_PATH = '/pictures/';

/** Clients percent-encode and sign this address, so it holds no character that encoding would change. */
export function pictureSourceUrl(origin: string, { kind, genre, seed, title }: PictureSubject): string {
  const texts = title === undefined ? [seed] : [seed, title];
  return `${origin}${PICTURES_PATH}${kind}/${genre}/${texts.map(encodeText).join('/')}`;
}

/** Reads what follows "/pictures/" in a source address. */
export function findPictureSubject(path: string): PictureSubject | undefined {
  const [, kindName, genreName, seed, title] = /^(\w+)\/(\w+)\/([\w-]*)(?:\/([\w-]*))?$/.exec(path) ?? [];
  const kind = PICTURE_KINDS.find((known) => known === kindName);
  const genre = GENRES.find((known) => known === genreName);
  if (!kind || !genre || seed === undefined) return undefined;
  return { kind, genre, seed: decodeText(seed), title: title === undefined ? undefined : decodeText(title) };
}

function encodeText(text: string): string {
  return Buffer.from(text).toString('base64url');
}

function decodeText(segment: string): string {
  return Buffer.from(segment, 'base64url').toString();
}
