import { AutoRetry } from '../../../platform/AutoRetry';
import { platformServices } from '../../../platform/platformServices';

const GONE: readonly number[] = [404, 410];
/** Of pictures that can't be had although their server doesn't say that it has none. */
const MOST_TRIES = 10;

enum Availability {
  There,
  /** There is no such picture. */
  Gone,
  Unknown,
}

interface FailedPicture {
  readonly url: string;
  readonly onReturn: () => void;
  tries: number;
}

/**
 * Pictures that are to be asked for again. An outage leaves a whole screen without them, so one is tried for all: where
 * that is answered, the others come back too.
 */
class FailedPictures {
  private readonly waiting = new Set<FailedPicture>();
  private readonly autoRetry = new AutoRetry(() => void this.tryInTurn());

  /** Calls back once, when it is worth asking for the picture again. Answers the way out. */
  await(url: string, onReturn: () => void): () => void {
    const picture = { url, onReturn, tries: 0 };
    this.waiting.add(picture);
    if (this.waiting.size === 1) this.autoRetry.schedule();
    return () => this.forget(picture);
  }

  private forget(picture: FailedPicture): void {
    this.waiting.delete(picture);
    if (this.waiting.size === 0) this.autoRetry.reset();
  }

  private async tryInTurn(): Promise<void> {
    for (const picture of this.waiting) {
      const availability = await ask(picture.url);
      if (availability === Availability.There) return this.bringBack();
      const isAwaited = this.waiting.delete(picture);
      // Its server answers, so the next one has a chance.
      if (availability === Availability.Gone) continue;
      // To the end: the trouble may be this picture's own.
      if (isAwaited && ++picture.tries < MOST_TRIES) this.waiting.add(picture);
      break;
    }
    if (this.waiting.size > 0) this.autoRetry.schedule();
  }

  private bringBack(): void {
    const pictures = [...this.waiting];
    this.waiting.clear();
    this.autoRetry.reset();
    for (const { onReturn } of pictures) onReturn();
  }
}

export const failedPictures = new FailedPictures();

async function ask(url: string): Promise<Availability> {
  // A server of pictures needn't let scripts read their status, or know this method.
  const response = await platformServices.http.fetch(url, { method: 'HEAD' }).catch(() => undefined);
  if (response && GONE.includes(response.status)) return Availability.Gone;
  if (await canLoad(url)) return Availability.There;
  // What is served and still can't be shown is no picture.
  return response?.ok ? Availability.Gone : Availability.Unknown;
}

function canLoad(url: string): Promise<boolean> {
  return new Promise((resolve) => {
    const picture = new Image();
    picture.onload = () => resolve(true);
    picture.onerror = () => resolve(false);
    picture.src = url;
  });
}
