import type { BrowserContext } from 'playwright-core';
import { PEER_PAGES } from './builds';
import { Tab } from './Tab';
import type { Comparison } from './table';
import type { Wall } from './wall';

export type Peer = keyof typeof PEER_PAGES;
export type Subject = 'client' | Peer;

export type Scenario = (bench: Bench) => Promise<Comparison[]>;

interface Plan {
  readonly peers: readonly Peer[];
  readonly repeats: number;
  /** From the first byte on. Scenarios that don't measure the start save time by slowing the tab later. */
  readonly slowdown?: number;
  /** For figures that don't depend on the time that things take. */
  readonly isSideBySide?: boolean;
}

type Compare<Figure> = (
  figure: Figure,
  peer: Peer,
  line: Pick<Comparison, 'scenario' | 'unit' | 'target' | 'noise'>,
) => Comparison;

/** A browser that is signed in, with the client and the peers served and showing the same `wall`. */
export class Bench {
  constructor(
    private readonly context: BrowserContext,
    private readonly urls: { readonly client: string; readonly peers: string },
    readonly wall: Wall,
    /** For what a scenario builds. It is removed afterwards. */
    readonly folder: string,
  ) {}

  /** For a scenario that serves a page of its own. */
  open<Result>(url: string, act: (tab: Tab) => Promise<Result>): Promise<Result> {
    return Tab.use(this.context, { url }, act);
  }

  /** Client and peers take turns, each time in a new tab, so that a busy moment of the machine hits all alike. */
  async measure<Figure extends string>(
    { peers, repeats, slowdown, isSideBySide }: Plan,
    measureOnce: (tab: Tab, subject: Subject) => Promise<Record<Figure, number>>,
  ): Promise<Compare<Figure>> {
    const subjects: Subject[] = ['client', ...peers];
    const samples: { subject: Subject; figures: Record<Figure, number> }[] = [];
    const sample = async (subject: Subject) => {
      const url = subject === 'client' ? this.urls.client : `${this.urls.peers}/${PEER_PAGES[subject]}`;
      const figures = await Tab.use(this.context, { url, slowdown }, (tab) => measureOnce(tab, subject));
      samples.push({ subject, figures });
    };
    for (let repeat = 0; repeat < repeats; repeat++) {
      if (isSideBySide) await Promise.all(subjects.map(sample));
      else for (const subject of repeat % 2 === 0 ? subjects : subjects.toReversed()) await sample(subject);
    }
    return (figure, peer, line) => {
      const of = (wanted: Subject) =>
        samples.filter(({ subject }) => subject === wanted).map(({ figures }) => figures[figure]);
      return { ...line, client: of('client'), peerName: peer, peer: of(peer) };
    };
  }
}
