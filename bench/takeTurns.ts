/*
 * Repeats one measurement for the client and its peers, and answers a function that sets a chosen
 * figure of one peer beside the client's. That function reads the collected samples, which hold
 * one value per subject and repeat.
 */
import type { PEER_PAGES } from './builds';
import type { Comparison } from './table';

export type Peer = keyof typeof PEER_PAGES;
export type Subject = 'client' | Peer;

export interface Turns {
  readonly peers: readonly Peer[];
  readonly repeats: number;
}

type Compare<Figure> = (
  figure: Figure,
  peer: Peer,
  line: Pick<Comparison, 'scenario' | 'unit' | 'target' | 'noise'>,
) => Comparison;

/** Client and peers take turns, so that a busy moment of the machine hits all alike. */
export async function takeTurns<Figure extends string>(
  { peers, repeats }: Turns,
  measureOnce: (subject: Subject) => Promise<Record<Figure, number>>,
): Promise<Compare<Figure>> {
  const subjects: Subject[] = ['client', ...peers];
  const samples: { subject: Subject; figures: Record<Figure, number> }[] = [];
  const sample = async (subject: Subject) => {
    samples.push({ subject, figures: await measureOnce(subject) });
  };
  for (let repeat = 0; repeat < repeats; repeat++) {
    // Every second round runs backwards. With two peers that is client, A, B, then B, A, client,
    // so nobody has the first place in both.
    for (const subject of repeat % 2 === 0 ? subjects : subjects.toReversed()) await sample(subject);
  }
  return (figure, peer, line) => {
    const of = (wanted: Subject) =>
      samples.filter(({ subject }) => subject === wanted).map(({ figures }) => figures[figure]);
    return { ...line, client: of('client'), peerName: peer, peer: of(peer) };
  };
}
