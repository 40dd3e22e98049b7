import { useEffect, useLayoutEffect, useReducer, useRef, useState } from 'react';
import { startTimer } from '../../../core/timers';
import type { ChannelObject } from '../../../model/media/ChannelObject';
import { GuideProgrammes } from '../../guide/data/GuideProgrammes';

const BURST_MS = 250;

/** The guide of these channels between two moments. Renders anew when more of it is known. */
export function useProgrammes(channels: readonly ChannelObject[], fromMs: number, toMs: number): GuideProgrammes {
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  const [programmes] = useState(() => new GuideProgrammes(redraw));
  const changedAtMs = useRef(-Infinity);

  useEffect(() => {
    programmes.start();
    return () => programmes.stop();
  }, [programmes]);
  useLayoutEffect(() => {
    programmes.setChannels(channels);
    redraw();
  }, [programmes, channels]);
  useEffect(() => {
    const load = () => programmes.load({ fromRow: 0, toRow: channels.length, fromMs, toMs });
    // Whoever leafs through the days wants the one at which they stop.
    const isBurst = performance.now() - changedAtMs.current < BURST_MS;
    changedAtMs.current = performance.now();
    if (isBurst) return startTimer(BURST_MS, load);
    load();
  }, [programmes, channels, fromMs, toMs]);
  return programmes;
}
