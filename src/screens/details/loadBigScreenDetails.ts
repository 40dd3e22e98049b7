import { mw } from '../../core/mw';
import { MediaDetailsGrosso } from './MediaDetailsGrosso';

/** The usual page comes with the question. A start would have to know the files of each that it could load by itself. */
export async function loadBigScreenDetails() {
  if (mw.configuration.detailsOnOnePage)
    return (await import('./hybrid/HybridMediaDetailsScreen')).HybridMediaDetailsScreen;
  if (!mw.configuration.newMediaDetailsEnabled) {
    return (await import('./scrolling/ScrollingDetailsScreen')).ScrollingDetailsScreen;
  }
  return MediaDetailsGrosso;
}
