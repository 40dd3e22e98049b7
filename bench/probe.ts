export interface KeyRecord {
  /** When the browser got the key, which may be long before the page had time for it. */
  readonly pressedMs: number;
  readonly handledMs: number;
}

/** A frame in which another tile has the focus than in the one before. */
export interface MoveRecord {
  readonly testId: string;
  readonly frameStartMs: number;
  readonly frameEndMs: number;
}

export interface Records {
  readonly keys: KeyRecord[];
  readonly moves: MoveRecord[];
  /** The first frame of each stream that a video element loaded, once it can be seen. */
  readonly pictures: { readonly shownMs: number }[];
}

declare global {
  var probe: {
    /** Answers what has happened since the last call, once that includes one of the `awaited` or the time is up. */
    take(patienceMs: number, awaited: keyof Records): Promise<Records>;
    /** For whoever measures work, of which the probe does its share. */
    stopNoting(): void;
  };
}

/** Runs in the page before its own scripts. It sees only keys, the document and video frames, alike for everybody. */
function installProbe(): void {
  let records: Records = { keys: [], moves: [], pictures: [] };
  let onRecord: (() => void) | undefined;

  function note<Kind extends keyof Records>(kind: Kind, record: Records[Kind][number]): void {
    (records[kind] as unknown[]).push(record);
    onRecord?.();
  }

  // A frame has ended when the page does anything else. That need not be the task queued for the purpose: a browser
  // that can't keep up with a held key goes on with keys and frames, and lets all other tasks wait for seconds.
  let drawing: Omit<MoveRecord, 'frameEndMs'> | undefined;
  function endFrame(): void {
    if (drawing) note('moves', { ...drawing, frameEndMs: performance.now() });
    drawing = undefined;
  }

  function noteKey({ timeStamp }: Event): void {
    endFrame();
    note('keys', { pressedMs: timeStamp, handledMs: performance.now() });
  }
  addEventListener('keydown', noteKey, true);

  const SCREENS = '[data-testid=screen_home], [data-testid=epg_grid]';
  let shown: { tile: Element; testId: string } | undefined;
  let isLooking = false;
  function lookAtFocus(): void {
    endFrame();
    const frameStartMs = performance.now();
    isLooking = false;
    const tile = document.querySelector(
      '[data-focused="true"][data-testid^="tile_"], [data-focused="true"][data-testid="hero_tile"], .guide-cell[data-focused="true"]',
    );
    const testId = tile?.getAttribute('data-testid') ?? tile?.textContent;
    if (!tile || !testId || (tile === shown?.tile && testId === shown.testId)) return;
    if (shown || isUncovered(tile)) {
      shown = { tile, testId };
      drawing = { testId, frameStartMs };
      // A task queued now runs when this frame has been laid out and painted.
      void scheduler.postTask(endFrame, { priority: 'user-blocking' });
    } else lookInNextFrame();
  }
  function isUncovered(tile: Element): boolean {
    const { left, top, width, height } = tile.getBoundingClientRect();
    return Boolean(document.elementFromPoint(left + width / 2, top + height / 2)?.closest(SCREENS));
  }
  function lookInNextFrame(): void {
    if (!isLooking) requestAnimationFrame(lookAtFocus);
    isLooking = true;
  }
  const changes = { subtree: true, childList: true, attributeFilter: ['data-focused', 'data-testid'] };
  const observer = new MutationObserver(lookInNextFrame);
  observer.observe(document, changes);

  // A picture may be loaded long before the key that shows it. To look for it in each frame would cost the page work.
  let isPictureDue = false;
  const unseenPictures = new Set<() => void>();
  function lookForPictures(): void {
    isPictureDue = true;
    for (const look of unseenPictures) requestAnimationFrame(look);
    unseenPictures.clear();
  }
  addEventListener('keydown', lookForPictures, true);

  // After "loadstart" an element holds nothing of the stream before.
  function awaitPicture({ target: video }: Event): void {
    if (!(video instanceof HTMLVideoElement)) return;
    const source = video.currentSrc;
    const noteWhenSeen = () => {
      if (video.currentSrc !== source) return;
      if (video.checkVisibility({ visibilityProperty: true, opacityProperty: true })) {
        isPictureDue = false;
        note('pictures', { shownMs: performance.now() });
      } else if (isPictureDue) requestAnimationFrame(noteWhenSeen);
      else unseenPictures.add(noteWhenSeen);
    };
    video.requestVideoFrameCallback(noteWhenSeen);
  }
  addEventListener('loadstart', awaitPicture, true);

  globalThis.probe = {
    take: (patienceMs, awaited) =>
      new Promise((resolve) => {
        const answer = () => {
          clearTimeout(timer);
          resolve(records);
          records = { keys: [], moves: [], pictures: [] };
          isPictureDue = false;
          onRecord = undefined;
        };
        const timer = setTimeout(answer, patienceMs);
        onRecord = () => records[awaited].length > 0 && answer();
        onRecord();
      }),
    stopNoting() {
      removeEventListener('keydown', noteKey, true);
      observer.disconnect();
    },
  };
}

/** tsx wraps each named function in a call of `__name`, also those that are sent to a page. */
export const PROBE_SCRIPT = `globalThis.__name = (fn) => fn; (${installProbe})();`;
