/** In seconds. */
export type Stretch = readonly [from: number, to: number];

/** Somebody watched something, as the operator has seen it. */
export interface Sitting {
  readonly accountId: string;
  readonly assetId: string;
  /** Of a channel its own, and of a programme that of its channel. */
  readonly channelId?: string;
  /** Otherwise nobody counts the stream, so it isn't known when it was watched: of a guest, and of a reel. */
  readonly isCounted: boolean;
  readonly startMs: number;
  /** Absent while it goes on, and for good if the client has never said that it ended. */
  readonly endMs?: number;
  readonly lastFetchedMs: number;
  /** In which the stretches count, as milliseconds since the epoch. A film counts from its own start. */
  readonly streamStartMs?: number;
  /** Of the content, without advertisements. The player fetches ahead. */
  readonly fetched: readonly Stretch[];
  /** The advertisements that were fetched, and after which second of the film they come. */
  readonly spots: readonly Spot[];
}

export interface Spot {
  readonly id: string;
  readonly placeS: number;
}

/** What a client says of an advertisement, at the address of the stream. */
export interface Beacon {
  readonly assetId: string;
  readonly spotId: string;
  readonly event: string;
  readonly receivedMs: number;
}

export interface Programme {
  readonly channelId: string;
  readonly startMs: number;
  readonly endMs: number;
}

/** All that the operator knows from its own side. */
export interface Testimony {
  readonly sittings: readonly Sitting[];
  readonly beacons: readonly Beacon[];
  readonly bookmarks: readonly {
    readonly accountId: string;
    readonly assetId: string;
    readonly progressS: number;
    readonly savedMs: number;
  }[];
  /** When the sign-in service was last asked by anybody, as by each start of the application. */
  readonly signInsMs: readonly number[];
  /** Also an event that has no channel. */
  readonly findProgramme: (id: string) => Programme | undefined;
}

export function addStretch(stretches: readonly Stretch[], [from, to]: Stretch): Stretch[] {
  const apart = stretches.filter(([start, end]) => end < from || to < start);
  const touching = stretches.filter((stretch) => !apart.includes(stretch));
  const joined: Stretch = [
    Math.min(from, ...touching.map(([start]) => start)),
    Math.max(to, ...touching.map(([, end]) => end)),
  ];
  return [...apart, joined].sort(([first], [second]) => first - second);
}
