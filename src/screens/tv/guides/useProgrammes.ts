import { useEffect, useLayoutEffect, useReducer, useRef, useState } from 'react';
import { startTimer } from '../../../core/timers';
import type { ChannelObject } from '../../../model/media/ChannelObject';
import type { GuideRange } from '../../guide/data/GuideProgrammes';
import { GuideProgrammes } from '../../guide/data/GuideProgrammes';

const BURST_MS = 250;

/** The guide of these channels between two moments. Renders anew when more of it is known. */
export function useProgrammes(channels: readonly ChannelObject[], fromMs: number, toMs: number): GuideProgrammes {
  const programmes = useChannelProgrammes(channels);
  useGuideRange(programmes, channels, { fromRow: 0, toRow: channels.length, fromMs, toMs });
  return programmes;
}

/** What is known of these channels. Nothing is, until `useGuideRange` says what is wanted. */
export function useChannelProgrammes(channels: readonly ChannelObject[]): GuideProgrammes {
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  const [programmes] = useState(() => new GuideProgrammes(redraw));

  useEffect(() => {
    programmes.start();
    return () => programmes.stop();
  }, [programmes]);
  useLayoutEffect(() => {
    programmes.setChannels(channels);
    redraw();
  }, [programmes, channels]);
  return programmes;
}

export function useGuideRange(programmes: GuideProgrammes, channels: readonly ChannelObject[], range: GuideRange) {
  const { fromRow, toRow, fromMs, toMs } = range;
  const changedAtMs = useRef(-Infinity);
  // biome-ignore lint/correctness/useExhaustiveDependencies: other channels are asked for anew
  useEffect(() => {
    const load = () => programmes.load({ fromRow, toRow, fromMs, toMs });
    // Whoever leafs through the days, or scrolls fast, wants what they stop at.
    const isBurst = performance.now() - changedAtMs.current < BURST_MS;
    changedAtMs.current = performance.now();
    if (isBurst) return startTimer(BURST_MS, load);
    load();
  }, [programmes, channels, fromRow, toRow, fromMs, toMs]);
}
