import { median } from './statistics';

/** One figure of the client beside the same figure of a peer, each as the values of all repeats. */
export interface Comparison {
  readonly scenario: string;
  readonly unit: string;
  readonly client: readonly number[];
  readonly peerName: string;
  readonly peer: readonly number[];
  /** The highest ratio that is good enough. Without one the line only informs. */
  readonly target?: number;
  /** Below this, a figure can't be told from nothing. */
  readonly noise?: number;
}

const HEADINGS = ['scenario', 'this client', 'peer', 'ratio', 'target', 'met'];

export function judge({ client, peer, target, noise = 0 }: Comparison): { ratio: string; met: string } {
  const [ours, theirs] = [median(client), median(peer)];
  const ratio = theirs > noise ? ours / theirs : undefined;
  const shown = ratio?.toFixed(2) ?? '-';
  if (target === undefined) return { ratio: shown, met: '' };
  if (ratio === undefined) return { ratio: shown, met: ours > noise ? 'NO' : 'both within noise' };
  return { ratio: shown, met: ratio <= target ? 'yes' : 'NO' };
}

function formatFigure(values: readonly number[], unit: string): string {
  const round = (value: number) => (Math.abs(value) < 100 ? Math.round(value * 10) / 10 : Math.round(value));
  const [least, most] = [Math.min(...values), Math.max(...values)].map(Math.round);
  return `${round(median(values))} ${unit}${least === most ? '' : ` (${least} to ${most})`}`;
}

/** Markdown that also reads well in a terminal. */
export function formatTable(comparisons: readonly Comparison[]): string {
  const lines = comparisons.map((comparison) => {
    const { scenario, unit, client, peerName, peer, target } = comparison;
    const { ratio, met } = judge(comparison);
    const figures = [formatFigure(client, unit), `${peerName}: ${formatFigure(peer, unit)}`];
    return [scenario, ...figures, ratio, target === undefined ? '' : `≤ ${target}`, met];
  });
  const widths = HEADINGS.map((_, column) =>
    Math.max(...[HEADINGS, ...lines].map((line) => line[column]?.length ?? 0)),
  );
  return [HEADINGS, widths.map((width) => '-'.repeat(width)), ...lines]
    .map((line) => `| ${line.map((cell, column) => cell.padEnd(widths[column] ?? 0)).join(' | ')} |`)
    .join('\n');
}
