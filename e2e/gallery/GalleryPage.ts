import type { Locator, Page } from 'playwright-core';
import type { Device } from '../devices';

export const GALLERY_PATH = 'src/devtools/gallery/';

export const DIRECTIONS = ['ltr', 'rtl'] as const;

type Direction = (typeof DIRECTIONS)[number];

/** Drives the gallery. A story is named "Group/Story", or "Group" for the group's first. */
export class GalleryPage {
  /** What nobody caught, and what was written to the console as an error, each with the story that was open. */
  readonly errors: string[] = [];
  readonly stage: Locator;
  private story = 'start';
  private hasFailed = false;

  constructor(
    private readonly page: Page,
    private readonly url: string,
    private readonly device: Device,
  ) {
    this.stage = page.getByTestId('gallery_story');
    page.on('pageerror', (error) => this.errors.push(`${this.story}: ${error.message}`));
    page.on('console', (message) => {
      // Stories show what becomes of a missing picture.
      if (message.type() !== 'error' || message.text().startsWith('Failed to load resource')) return;
      this.errors.push(`${this.story}: ${message.text()}`);
    });
  }

  /** Only the first call loads the page. */
  async openGroupList(direction: Direction = 'ltr'): Promise<void> {
    await this.page.goto(`${this.url}?device=${this.device}#dir=${direction}`);
    await this.waitFor(`[dir=${direction}] [data-testid=gallery_groups]`);
  }

  /** Shows the story afresh and without the toolbar. */
  async open(story: string, direction: Direction = 'ltr'): Promise<void> {
    const next = `${story} (${direction})`;
    // Another story takes the place of the last one. The same would stay as it was left, and a failure doesn't say whose
    // it is.
    if (next === this.story || this.hasFailed) await this.openGroupList(direction);
    this.story = next;
    const [group = '', ...name] = story.split('/');
    const address = new URLSearchParams({ group, dir: direction, bare: '' });
    if (name.length > 0) address.set('story', name.join('/'));
    await this.page.goto(`${this.url}?device=${this.device}#${address}`);

    const shown = name.length > 0 ? `[data-story="${story}"]` : `[data-story^="${group}/"]`;
    await this.waitFor(`[dir=${direction}] :is(${shown}, [data-testid=gallery_failure])`);
    const failures = await this.page.getByTestId('gallery_failure').allTextContents();
    for (const text of failures) this.errors.push(`${this.story}: ${text}`);
    this.hasFailed = failures.length > 0;
  }

  /** The stories of the named groups; of all groups when none is named. A story's own name stands for itself. */
  async listStories(names: readonly string[] = []): Promise<string[]> {
    await this.openGroupList();
    return this.page.evaluate(async (wanted) => {
      const { groupNames, loadStoryNames } = window.gallery;
      const lists = (wanted.length > 0 ? wanted : groupNames).map(async (name) => {
        if (name.includes('/')) return [name];
        // A group that doesn't load stays in the list, and tells why when it is opened.
        return loadStoryNames(name).then(
          (stories) => stories.map((story) => `${name}/${story}`),
          () => [name],
        );
      });
      return (await Promise.all(lists)).flat();
    }, names);
  }

  /** The calls of the story's `action`s, such as "onChange(3)", the oldest first. */
  async readActions(): Promise<string[]> {
    const text = (await this.page.getByTestId('gallery_actions').textContent())?.trim();
    return text ? text.split(' ‹ ').reverse() : [];
  }

  /** Scrolls a long story on by its height. Answers false at its end. */
  async turnPage(): Promise<boolean> {
    return this.stage.evaluateAll(([stage]) => {
      if (!stage) return false;
      const before = stage.scrollTop;
      stage.scrollTop += stage.clientHeight;
      return stage.scrollTop > before;
    });
  }

  /** Looks at every frame. A locator's pauses grow to half a second, which adds up over all stories. */
  private async waitFor(selector: string): Promise<void> {
    await this.page.waitForFunction((wanted) => document.querySelector(wanted) !== null, selector);
  }
}
