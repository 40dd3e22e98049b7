/*
 * Draws a horizontal row and a list of numbered samples that lose and regain members as fates
 * change. Both leave out numbers whose fate is 'gone', and thing 31 decides about the list as a
 * whole.
 */
import { useMemo } from 'react';
import { ZorvanScrollView } from '../../../ui/kit/lists/ZorvanScrollView';
import { SampleList } from '../SampleList';
import { countTo, SampleTile } from '../SampleTile';
import { Kind } from './Kind';
import type { FateOf } from './useUpheavals';

const LIST_HEIGHT = 600;

function useSurvivors(count: number, fateOf: FateOf): number[] {
  // Each upheaval brings a new fateOf, which alone makes this filter run again; in between, the
  // same array is handed on.
  return useMemo(() => countTo(count).filter((number) => fateOf(number) !== 'gone'), [count, fateOf]);
}

export function CrowdRow({ fateOf }: { readonly fateOf: FateOf }) {
  return (
    <Kind name="row">
      <ZorvanScrollView horizontal>
        {useSurvivors(10, fateOf).map((number) => (
          <SampleTile key={number} name={`tile ${number}`} />
        ))}
      </ZorvanScrollView>
    </Kind>
  );
}

export function CrowdList({ fateOf }: { readonly fateOf: FateOf }) {
  return (
    <Kind name="list" fate={fateOf(31)}>
      <SampleList numbers={useSurvivors(30, fateOf)} height={LIST_HEIGHT} />
    </Kind>
  );
}
