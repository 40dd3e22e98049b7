import { animate } from '../../../ui/foundation/animation/browserMotion';

export const PENDING_CLASS = 'picture-pending';

const FADE_MS = 250;
const GATHERING_MS = 120;

const gathered: HTMLElement[] = [];

/**
 * Shows a picture that has loaded. A fade costs a layer, two paints and half a dozen frames, so the pictures that
 * nobody is watching go without one, and share a frame with those that load at about the same time.
 */
export function revealPicture(picture: HTMLElement, isWatched: boolean): void {
  if (isWatched) {
    picture.classList.remove(PENDING_CLASS);
    animate(picture, [{ opacity: 0 }, { opacity: 1 }], FADE_MS);
    return;
  }
  if (gathered.length === 0) setTimeout(revealGathered, GATHERING_MS);
  gathered.push(picture);
}

function revealGathered(): void {
  for (const picture of gathered.splice(0)) picture.classList.remove(PENDING_CLASS);
}
