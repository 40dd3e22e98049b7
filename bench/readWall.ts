import type { Key, Tab } from './Tab';
import type { Box, Row, Tile, Wall } from './wall';

/** A focus that hasn't moved by then is at the wall's edge. */
const EDGE_MS = 700;

/** Runs in the page. */
async function readFocus(): Promise<{ rowTitle: string; tile: Tile }> {
  const tile = document.querySelector('[data-focused="true"]') as HTMLElement;
  // The operator draws a picture when it is first asked for, and that time belongs in no measurement.
  await Promise.allSettled([...tile.querySelectorAll('img')].map((picture) => picture.decode()));
  // A picture has no box until the client shows it.
  while ([...tile.querySelectorAll('img')].some(({ offsetWidth }) => offsetWidth === 0)) {
    await new Promise(requestAnimationFrame);
  }

  const bounds = tile.getBoundingClientRect();
  // The focused tile has grown, and the peers draw them all as the others are.
  const wall = tile.closest('.wall') as HTMLElement;
  const scale = wall.getBoundingClientRect().width / wall.offsetWidth;
  const growth = bounds.width / tile.offsetWidth / scale;
  const boxOf = (element: Element): Box => {
    const { left, top, width, height } = element.getBoundingClientRect();
    const [x, y] = [(left - bounds.left) / growth, (top - bounds.top) / growth];
    return { left: Math.round(x), top: Math.round(y), width: width / growth, height: height / growth };
  };
  const labels = [...tile.querySelectorAll('*')].filter((element) => !element.children.length && element.textContent);
  return {
    rowTitle: tile.closest('[data-row]')?.querySelector('h2')?.textContent ?? '',
    tile: {
      testId: tile.dataset.testid ?? '',
      width: Math.round(bounds.width / growth),
      height: Math.round(bounds.height / growth),
      pictures: [...tile.querySelectorAll('img')].map((picture) => ({ box: boxOf(picture), url: picture.src })),
      labels: labels.map((label) => ({
        box: boxOf(label),
        text: label.textContent,
        fontSize: Number.parseFloat(getComputedStyle(label).fontSize) * scale,
      })),
    },
  };
}

/** Walks the focus over every tile of the client's home screen, from the first, and notes what each shows. */
export async function readWall(tab: Tab): Promise<Pick<Wall, 'top' | 'rows'>> {
  async function tryMove(key: Key): Promise<boolean> {
    await tab.press(key);
    return (await tab.takeWithin(EDGE_MS, 'moves')).moves.length > 0;
  }

  const top = await tab.page
    .locator('[data-row]')
    .first()
    .evaluate((row) => Math.round(row.getBoundingClientRect().top));
  const rows: Row[] = [];
  do {
    const { rowTitle, tile } = await tab.page.evaluate(readFocus);
    const tiles = [tile];
    while (await tryMove('ArrowRight')) tiles.push((await tab.page.evaluate(readFocus)).tile);
    rows.push({ title: rowTitle, tiles });
  } while (await tryMove('ArrowDown'));
  return { top, rows };
}
