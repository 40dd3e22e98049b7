import type { Style } from '../elements/style';
import { AnimatedNode } from './AnimatedValue';

type Animatable = number | string | AnimatedNode<number> | AnimatedNode<string>;

/** Entries such as `{ translateX: value }`, in their order. */
export type AnimatedTransform = readonly Readonly<Record<string, Animatable | undefined>>[];

type Side = 'Top' | 'Bottom' | 'Left' | 'Right';

/** Those that CSS knows by the same name. */
type AnimatableName =
  | Lowercase<Side>
  | `${'margin' | 'padding'}${Side}`
  | 'opacity'
  | 'width'
  | 'height'
  | 'maxWidth'
  | 'maxHeight'
  | 'backgroundColor'
  | 'borderColor'
  | 'borderRadius';

export type AnimatedStyle = Omit<Style, AnimatableName | 'transform'> & {
  readonly [Name in AnimatableName]?: Style[Name] | AnimatedNode<number> | AnimatedNode<string>;
} & { readonly transform?: AnimatedTransform | Style['transform'] };

export type AnimatedStyleProp = AnimatedStyle | false | '' | null | undefined | readonly AnimatedStyleProp[];

/** One CSS property that follows animated values. */
export interface StyleTrack {
  readonly nodes: readonly AnimatedNode<unknown>[];
  textAt(timeMs: number): string;
}

/**
 * Parts what React draws from what moves. A property that has moved once is added to `trackedNames` and stays a track,
 * so that React and the player never write over one another. Records without one keep their identity and their class.
 */
export function splitStyle(style: AnimatedStyleProp, rtlSign: 1 | -1, trackedNames: Set<string>) {
  const records = flatten(style);
  for (const [name, value] of records.flatMap(Object.entries)) {
    if (name === 'transform' || value instanceof AnimatedNode) trackedNames.add(name);
  }

  const tracks = new Map<string, StyleTrack>();
  const still = records.map((record) => {
    const entries = Object.entries(record);
    for (const [name, value] of entries) {
      if (trackedNames.has(name) && value !== undefined) tracks.set(name, trackOf(name, value, rtlSign));
    }
    const kept = entries.filter(([name]) => !trackedNames.has(name));
    return (kept.length < entries.length ? Object.fromEntries(kept) : record) as Style;
  });
  return { still, tracks };
}

function flatten(style: AnimatedStyleProp): AnimatedStyle[] {
  if (Array.isArray(style)) return style.flatMap(flatten);
  return style ? [style as AnimatedStyle] : [];
}

function trackOf(name: string, value: unknown, rtlSign: 1 | -1): StyleTrack {
  if (!Array.isArray(value)) {
    return { nodes: value instanceof AnimatedNode ? [value] : [], textAt: (timeMs) => textOf(name, value, timeMs) };
  }
  const entries = (value as AnimatedTransform).flatMap((entry) => Object.entries(entry));
  return {
    nodes: entries.flatMap(([, amount]) => (amount instanceof AnimatedNode ? [amount] : [])),
    textAt: (timeMs) =>
      entries
        .map(([kind, amount]) => `${kind}(${textOf(kind, amount, timeMs, kind === 'translateX' ? rtlSign : 1)})`)
        .join(' '),
  };
}

function textOf(name: string, amount: unknown, timeMs: number, sign = 1): string {
  const value = amount instanceof AnimatedNode ? amount.getValue(timeMs) : amount;
  if (typeof value === 'number') return `${sign * value}${unitOf(name)}`;
  return sign < 0 ? `-${value}`.replace('--', '') : String(value);
}

function unitOf(name: string): string {
  if (/^(rotate|skew)/.test(name)) return 'deg';
  return /^(opacity|scale|flex|zIndex)/.test(name) ? '' : 'px';
}
