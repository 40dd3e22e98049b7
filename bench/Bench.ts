import type { BrowserContext } from 'playwright-core';
import { PEER_PAGES } from './builds';
import { Tab } from './Tab';
import type { Comparison } from './table';
import type { Subject, Turns } from './takeTurns';
import { takeTurns } from './takeTurns';
import type { Wall } from './wall';

export type Scenario = (bench: Bench) => Promise<Comparison[]>;

export interface Pages {
  readonly client: string;
  readonly peers: string;
}

export function urlOf(subject: Subject, { client, peers }: Pages): string {
  return subject === 'client' ? `${client}/?device=tv` : `${peers}/${PEER_PAGES[subject]}`;
}

/** A browser that is signed in, with the client and the peers served and showing the same `wall`. */
export class Bench {
  constructor(
    readonly context: BrowserContext,
    private readonly urls: Pages,
    /** Where the client and the peers are built. */
    readonly builds: Pages,
    readonly wall: Wall,
    /** For what a scenario builds. It is removed afterwards. */
    readonly folder: string,
    /** The operator's settings for the client, as of its next start. */
    readonly settings: object,
  ) {}

  /** For a scenario that serves a page of its own. */
  open<Result>(url: string, act: (tab: Tab) => Promise<Result>): Promise<Result> {
    return Tab.use(this.context, url, act);
  }

  urlOf(subject: Subject): string {
    return urlOf(subject, this.urls);
  }

  /** Each time in a new tab. */
  measure<Figure extends string>(
    turns: Turns,
    measureOnce: (tab: Tab, subject: Subject) => Promise<Record<Figure, number>>,
  ) {
    return takeTurns(turns, (subject) => this.open(this.urlOf(subject), (tab) => measureOnce(tab, subject)));
  }
}
