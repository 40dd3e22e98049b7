import { drawFlags } from '../../../ui/kit/flag/drawFlags';
import { breakAfterDots } from '../info/breakAfterDots';
import '../tiles/tiles.css';
import './mobileMediaTile.css';

interface ListFactsProps {
  /** As `joinInfo` makes it. */
  readonly info: string;
  readonly lines?: 1 | 2;
}

/** The facts about an item of a list. */
export function ListFacts({ info, lines = 2 }: ListFactsProps) {
  return (
    <div className={`list-facts ${lines === 1 ? 'one-line' : 'two-lines'}`}>{drawFlags(breakAfterDots(info))}</div>
  );
}
