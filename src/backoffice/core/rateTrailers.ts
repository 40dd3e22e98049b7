import type { OnDemandObject } from '../../model/media/OnDemandObject';

/** A trailer that nobody has rated would count as an unrated film. It shows what its film does. */
export function rateTrailers({ pcRatings, trailers }: OnDemandObject): void {
  for (const trailer of trailers) if (!trailer.hasRatings()) trailer.pcRatings = pcRatings;
}
