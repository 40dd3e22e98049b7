import type { Row, Wall } from '../wall';

/** As in wall.css. */
const TILE_GAP = 16;
export const HEADING_HEIGHT = 48;

export async function fetchWall(): Promise<Wall> {
  const wall: Wall = await (await fetch('/wall.json')).json();
  document.body.style.setProperty('--wall-top', `${wall.top}px`);
  document.addEventListener('load', () => setTimeout(loadAllPictures, 300), { capture: true, once: true });
  return wall;
}

/** Lazy pictures make the start fast, but the browser checks each of them in every frame for as long as they wait. */
function loadAllPictures(): void {
  requestIdleCallback(() => {
    for (const picture of document.images) picture.loading = 'eager';
  });
}

export function tileStep({ tiles }: Row): number {
  return (tiles[0]?.width ?? 0) + TILE_GAP;
}

export function rowHeight({ tiles }: Row): number {
  return (tiles[0]?.height ?? 0) + HEADING_HEIGHT;
}

export function rowTop({ rows }: Wall, rowIndex: number): number {
  return rows.slice(0, rowIndex).reduce((top, row) => top + rowHeight(row), 0);
}

export function slide(slider: HTMLElement | null | undefined, x: number, y: number): void {
  if (slider) slider.style.transform = `translate(${-x}px, ${-y}px)`;
}
