import type { Channel } from '../catalogue/assets';
import type { Household } from '../household/Household';

export interface ChannelRules {
  readonly canPause: boolean;
  /** In whatever is behind the live picture. */
  readonly canWindOn: boolean;
  /** For how long after its start a programme can be watched. "current": for as long as it is on. */
  readonly restartMinutes: number | 'current';
  readonly isRecordable: boolean;
}

const USUAL: ChannelRules = { canPause: true, canWindOn: true, restartMinutes: 7 * 24 * 60, isRecordable: true };
const LIVE_ONLY: ChannelRules = { canPause: false, canWindOn: false, restartMinutes: 0, isRecordable: false };

/** By the number of the channel. */
const EXCEPTIONS = new Map<number, Partial<ChannelRules>>([
  [2, { canPause: false }],
  [3, { canWindOn: false }],
  [4, { restartMinutes: 'current' }],
  [7, { restartMinutes: 30 }],
  [9, { isRecordable: false }],
]);

/** Only these services are particular about them. */
export function rulesOf({ kind, number }: Channel, { account }: Household): ChannelRules {
  return kind === 'television' && !account.isBasic ? { ...USUAL, ...EXCEPTIONS.get(number) } : LIVE_ONLY;
}
