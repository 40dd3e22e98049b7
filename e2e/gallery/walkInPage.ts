export interface Stroke {
  readonly key: string;
  readonly keyCode: number;
  /** More than 1 holds the key. */
  readonly count: number;
}

export interface WalkReport {
  /** The first; the walk ends there. */
  readonly fault?: string;
  /** The last keys, each with where it led. */
  readonly trail: string[];
  readonly keyCount: number;
  /** How often the focus was in each kind of element, and each notable thing happened. */
  readonly seen: Record<string, number>;
}

/** Runs in the page, and knows only its document. Looks at the focus after each key. */
export async function walkInPage(strokes: readonly Stroke[]): Promise<WalkReport> {
  /** Layout reports and a list's next rows take a few frames to bring the focus into sight. */
  const PATIENCE_FRAMES = 30;
  const trail: string[] = [];
  const seen: Record<string, number> = {};
  const errors: string[] = [];
  let keyCount = 0;
  let former: Element | undefined;

  addEventListener('error', ({ message }) => errors.push(message));
  addEventListener('unhandledrejection', ({ reason }) => errors.push(String(reason)));
  const logError = console.error;
  console.error = (...args) => {
    errors.push(args.join(' '));
    logError(...args);
  };

  const nextFrame = () => new Promise(requestAnimationFrame);
  const nextTask = () => scheduler.postTask(() => {});
  const findMarked = () => [...document.querySelectorAll('[data-focused="true"]')];
  const note = (what?: string | null | false) => {
    if (what) seen[what] = (seen[what] ?? 0) + 1;
  };
  const kindOf = (element: Element) => {
    const holder = element.closest('[role=dialog], [data-testid=sideMenu]');
    return holder?.getAttribute('data-testid') ?? element.closest('[data-kind]')?.getAttribute('data-kind');
  };
  const describe = (element?: Element | null) =>
    element ? `${kindOf(element)} "${element.textContent?.slice(0, 24)}"` : 'nothing';

  /** What must never be, not even for a frame. */
  function findLoss(): string | undefined {
    const marked = findMarked();
    if (errors.length > 0) return errors.join('\n');
    if (marked.length !== 1) return `${marked.length} elements have the focus: ${marked.map(describe)}`;
    const top = [...document.querySelectorAll('[role=dialog]')].at(-1);
    if (top && !top.contains(marked[0] ?? null)) return `${describe(marked[0])} has the focus under ${describe(top)}`;
    return undefined;
  }

  /** Whatever clips, covers or hides the element keeps a ray through its middle from reaching it. */
  function findHiding(): string | undefined {
    for (const animation of document.getAnimations()) {
      // One that stands still holds its element at its place.
      if (animation.playState === 'paused') continue;
      if (animation.effect?.getComputedTiming().endTime !== Infinity) animation.finish();
    }
    const [focused] = findMarked();
    if (!focused?.checkVisibility({ opacityProperty: true })) return `${describe(focused)} is invisible`;
    const { left, top, width, height } = focused.getBoundingClientRect();
    const hit = document.elementFromPoint(left + width / 2, top + height / 2);
    return focused.contains(hit) ? undefined : `${describe(focused)} at ${left}/${top} is out of sight`;
  }

  async function findFault(): Promise<string | undefined> {
    for (let frame = 0; ; frame++) {
      const loss = findLoss();
      const hiding = loss ?? findHiding();
      if (loss || !hiding || frame === PATIENCE_FRAMES) return hiding;
      await nextFrame();
    }
  }

  function noteSights(cause: string): void {
    const [focused] = findMarked();
    trail.push(`${cause} > ${describe(focused)}`);
    note(focused && kindOf(focused));
    note(focused?.closest('[data-fate=disabled]') && 'disabled while focused');
    note(former && !former.isConnected && !former.closest('[role=dialog]') && 'vanished while focused');
    note(document.querySelector('[data-testid=toast]') && 'toast');
    note(document.querySelectorAll('[role=dialog]').length > 1 && 'stacked popups');
    former = focused;
  }

  async function send(type: string, { key, keyCode }: Stroke, repeat = false): Promise<void> {
    const target = document.activeElement ?? document.body;
    const isLeftAlone = target.dispatchEvent(
      new KeyboardEvent(type, { key, keyCode, repeat, bubbles: true, cancelable: true }),
    );
    // A browser types only for keys that it has received itself.
    const types = type === 'keydown' && isLeftAlone && key.length === 1 && target instanceof HTMLInputElement;
    note(types && document.execCommand('insertText', false, key) && 'typing');
    await nextTask();
  }

  for (const stroke of strokes) {
    for (let index = 0; index < stroke.count; index++) {
      // A repeat is dropped until the key before it has been drawn.
      if (index > 0) await nextFrame();
      await send('keydown', stroke, index > 0);
      if (index === stroke.count - 1) await send('keyup', stroke);
      keyCount++;
      const fault = await findFault();
      note(index > 0 && findMarked()[0] !== former && 'moved by a held key');
      noteSights(index > 0 ? `${stroke.key} held` : stroke.key);
      if (fault) return { fault, trail: trail.slice(-15), keyCount, seen };
    }
  }
  return { trail: trail.slice(-15), keyCount, seen };
}
