/*
 * Builds the whole wall once from plain elements, then handles keys by changing one attribute and
 * sliding two containers. `show` keeps the row index, the focused tile and each row's column in
 * its closure, and `move` is the one place that changes them.
 */
import type { Box, Tile, Wall } from '../wall';
import { fetchWall, rowTop, slide, tileStep } from './wallLayout';

const STEPS: Record<string, readonly [rows: number, columns: number]> = {
  ArrowLeft: [0, -1],
  ArrowRight: [0, 1],
  ArrowUp: [-1, 0],
  ArrowDown: [1, 0],
};

function add<Tag extends keyof HTMLElementTagNameMap>(
  parent: Element,
  tag: Tag,
  properties: Partial<HTMLElementTagNameMap[Tag]>,
  pixels: Partial<Box & { fontSize: number }> = {},
) {
  const element = Object.assign(document.createElement(tag), properties);
  // CSS lengths need a unit, so a width of 200 becomes `200px`.
  for (const [name, value] of Object.entries(pixels)) Object.assign(element.style, { [name]: `${value}px` });
  return parent.appendChild(element);
}

function addTile(slider: Element, { testId, width, height, pictures, labels }: Tile): HTMLElement {
  const tile = add(slider, 'div', { className: 'tile' }, { width, height });
  tile.dataset.testid = testId;
  for (const { box, url } of pictures) add(tile, 'img', { loading: 'lazy', decoding: 'async', src: url }, box);
  for (const { box, text, fontSize } of labels) add(tile, 'div', { textContent: text }, { ...box, fontSize });
  return tile;
}

function show(wall: Wall): void {
  const screen = add(document.getElementById('root') as Element, 'div', { className: 'screen' });
  screen.dataset.testid = 'screen_home';
  const page = add(screen, 'div', { className: 'slider' });
  const rows = wall.rows.map((row) => {
    add(page, 'h2', { textContent: row.title });
    const slider = add(page, 'div', { className: 'slider tiles' });
    // Every row remembers its own column. Going down from column 4 lands on the column where the
    // next row was left, or on 0 at first.
    return { slider, step: tileStep(row), column: 0, tiles: row.tiles.map((tile) => addTile(slider, tile)) };
  });

  let rowIndex = 0;
  let focused: HTMLElement | undefined;
  function move(rowStep: number, columnStep: number): void {
    const row = rows[rowIndex + rowStep];
    const tile = row?.tiles[row.column + columnStep];
    // Checked before anything changes, so a step over an edge leaves focus and position as they
    // were.
    if (!row || !tile) return;
    rowIndex += rowStep;
    row.column += columnStep;
    focused?.removeAttribute('data-focused');
    focused = tile;
    tile.dataset.focused = 'true';
    slide(row.slider, row.column * row.step, 0);
    slide(page, 0, rowTop(wall, rowIndex));
  }

  // A step of nothing focuses the first tile and puts both sliders in place.
  move(0, 0);
  addEventListener('keydown', ({ key }) => STEPS[key] && move(...STEPS[key]));
}

void fetchWall().then(show);
