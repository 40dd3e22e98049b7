import type { Player } from '../playback/Player';

/** Nothing plays, and nothing has just been stopped. */
export const idlePlayers = { main: { getBookmarkedPlayerRunningStopRequest() {} } as unknown as Player };
