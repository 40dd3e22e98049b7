import { drawFlags } from '../../../ui/kit/flag/drawFlags';
import { splitInfo } from '../info/mediaInfo';
import './mobileMediaTile.css';

/** The facts about an item of a list, as `joinInfo` makes them, in up to two lines. */
export function ListFacts({ info }: { readonly info: string }) {
  return (
    <div className="list-facts">
      <div>
        {splitInfo(info).map((fact) => (
          <span key={fact}>{drawFlags(fact)}</span>
        ))}
      </div>
    </div>
  );
}
