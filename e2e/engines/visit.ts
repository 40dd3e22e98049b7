/**
 * A viewer's short way through the product. It runs in the page itself, before the application, because the engines
 * have no driver in common.
 */

/** What the page tells at the end. */
export interface Outcome {
  /** Where the way ended, and why. */
  readonly failure?: string;
  readonly lacksCodecs?: boolean;
}

const PATIENCE_MS = 60_000;
const LOOK_MS = 50;

const FAILURE = 'Something went wrong';

/** By their codes, which is all that some remote controls send. */
const Keys = { Ok: 13, Back: 27, Left: 37, Up: 38, Right: 39, Down: 40 };

const usesTouch = location.search === '?device=phone';

const byId = (testId: string) => `[data-testid="${testId}"]`;
const TILE = '[data-testid^="tile_"]';
const DETAILS = byId('screen_media_details');
const EPISODE = byId('episode_2');

function find(selector: string, within: ParentNode = document): HTMLElement | undefined {
  return [...within.querySelectorAll<HTMLElement>(selector)].find((element) => element.getClientRects().length > 0);
}

/** Waits until `look` finds something. */
async function see<Found>(what: string, look: () => Found | undefined | false): Promise<Found> {
  for (const startMs = Date.now(); Date.now() - startMs < PATIENCE_MS; ) {
    if (document.body.textContent.includes(FAILURE)) throw new Error(`The page says "${FAILURE}"`);
    const found = look();
    if (found) return found;
    await new Promise((resolve) => setTimeout(resolve, LOOK_MS));
  }
  throw new Error(`Waited in vain for ${what}`);
}

function press(keyCode: number): void {
  const target = document.activeElement ?? document.body;
  for (const type of ['keydown', 'keyup']) {
    target.dispatchEvent(new KeyboardEvent(type, { keyCode, bubbles: true, cancelable: true }));
  }
}

function findArrow(from: DOMRect, to: DOMRect): number {
  if (to.top >= from.bottom) return Keys.Down;
  if (to.bottom <= from.top) return Keys.Up;
  return to.left > from.left ? Keys.Right : Keys.Left;
}

/** Scrolls to it, or leads the focus there. What isn't there yet comes further down. */
function reach(what: string, look: () => HTMLElement | undefined): Promise<HTMLElement> {
  return see(what, () => {
    const goal = look();
    if (usesTouch) {
      goal?.scrollIntoView({ block: 'center' });
      return goal;
    }
    const focused = find('[data-focused="true"]');
    if (!focused) return undefined;
    if (goal && (goal.contains(focused) || focused.contains(goal))) return goal;
    press(goal ? findArrow(focused.getBoundingClientRect(), goal.getBoundingClientRect()) : Keys.Down);
    return undefined;
  });
}

async function choose(selector: string, within?: ParentNode): Promise<void> {
  const goal = await reach(selector, () => find(selector, within));
  if (usesTouch) goal.click();
  else press(Keys.Ok);
}

async function goBack(screen: string): Promise<void> {
  if (usesTouch) history.back();
  else press(Keys.Back);
  await see(`the way back from ${screen}`, () => !find(screen));
}

async function chooseInMenu(entry: string): Promise<void> {
  if (!usesTouch) press(Keys.Back);
  await choose(`${byId('menubar')} ${byId(entry)}`);
}

async function reachRow(title: string): Promise<HTMLElement> {
  const findTitle = () => [...document.querySelectorAll('h2')].find((heading) => heading.textContent.trim() === title);
  // By touch the title may share its line with a button.
  const findRow = () => findTitle()?.closest<HTMLElement>('.swimlane') ?? findTitle()?.parentElement ?? undefined;
  const row = await reach(`the row "${title}"`, findRow);
  await see(`a tile in the row "${title}"`, () => find(TILE, row));
  return row;
}

async function write(text: string, field: string): Promise<void> {
  const input = await see(field, () => find(`${byId(field)} input`));
  input.focus();
  document.execCommand('insertText', false, text);
}

const lacksCodecs = !MediaSource.isTypeSupported('video/mp4; codecs="avc1.64001f"');

/** On a busy machine WebKit's form for Linux never ends its first seek in a live stream. There a known size will do. */
function hasPicture(video: HTMLVideoElement): boolean {
  return usesTouch ? video.videoWidth > 0 : video.getVideoPlaybackQuality().totalVideoFrames > 25;
}

const STEPS: Readonly<Record<string, () => Promise<unknown>>> = {
  async 'the sign-in'() {
    await write('demo', 'input_username');
    await write('demo', 'input_password');
    if (usesTouch) await choose(byId('button_login'));
    else press(Keys.Ok);
  },

  async 'the home screen'() {
    await see('the banner', () => find(byId('hero_tile')));
    await reachRow('Live channels');
  },

  async 'a film'() {
    await choose(TILE, await reachRow('New films'));
    await see('what can be done with the film', () => find(`${DETAILS} ${byId('button_watch')}`));
    await goBack(DETAILS);
  },

  async 'a series'() {
    await choose(TILE, await reachRow('Series'));
    if (!usesTouch) await choose(`${DETAILS} ${byId('button_seasons')}`);
    await reach('an episode', () => find(EPISODE));
    if (!usesTouch) await goBack(EPISODE);
    await goBack(DETAILS);
  },

  async 'the rows further down'() {
    const titles = ['Sport', 'For the whole family', 'On now', 'Edge of your seat', 'Comedies', 'The real world'];
    for (const title of titles) await reachRow(title);
  },

  async 'the guide'() {
    await chooseInMenu('button_guide');
    await see('a programme', () => find(byId('epg_grid'))?.textContent);
  },

  async 'a channel'() {
    if (lacksCodecs) return;
    await chooseInMenu('button_home');
    await choose(byId('tile_corandel_two'), await reachRow('Live channels'));
    const player = byId(usesTouch ? 'player_stage' : 'screen_zapper');
    await see('a picture that moves', () =>
      [...document.querySelectorAll<HTMLVideoElement>(`${player} video`)].some(hasPicture),
    );
  },
};

/** Only the beginning: the rest is React's own. */
function describe(value: unknown): string {
  const text = value instanceof Error ? `${value}\n${value.stack?.replace(`${value}\n`, '')}` : String(value);
  return text.split('\n').slice(0, 6).join('\n');
}

const logged: string[] = [];
console.error = (...values) => logged.push(values.map(describe).join(' '));

/** Rejects at the first error that nobody has caught. */
const uncaught = new Promise<never>((_resolve, reject) => {
  addEventListener('error', ({ error }) => error && reject(error));
  addEventListener('unhandledrejection', ({ reason }) => reject(reason));
  addEventListener('securitypolicyviolation', ({ effectiveDirective, blockedURI }) =>
    reject(`The content security policy refuses ${blockedURI} by ${effectiveDirective}`),
  );
});

async function visit(): Promise<Outcome> {
  for (const [name, take] of Object.entries(STEPS)) {
    try {
      await Promise.race([take(), uncaught]);
    } catch (error) {
      // biome-ignore lint/performance/useDomNodeTextContent: the page has further texts, which nobody sees
      const shown = document.body.innerText.replace(/\n+/g, ' | ').slice(0, 1000);
      return { failure: [`At ${name}: ${describe(error)}`, ...logged, `On the screen: ${shown}`].join('\n') };
    }
  }
  return { lacksCodecs };
}

void visit().then((outcome) => fetch('outcome', { method: 'POST', body: JSON.stringify(outcome) }));
