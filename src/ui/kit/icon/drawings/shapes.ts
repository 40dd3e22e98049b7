import type { Drawing } from './Drawing';

type Shape = Drawing[number];

function restyle(drawing: Drawing, style: Shape[1], applies: (shape: Shape) => boolean = () => true): Drawing {
  return drawing.map((shape) => (applies(shape) ? [shape[0], { ...shape[1], ...style }] : shape));
}

const isClosed = ([tag, { d }]: Shape) => tag === 'circle' || tag === 'rect' || /z$/i.test(String(d));

export const line = (d: string): Drawing => [['path', { d }]];

export const ring = (r: number, cx = 12, cy = 12): Drawing => [['circle', { cx, cy, r }]];

export const dot = (r: number, cx?: number, cy?: number) => solid(ring(r, cx, cy));

export const bold = (drawing: Drawing) => restyle(drawing, { strokeWidth: 3 });

export const thin = (drawing: Drawing) => restyle(drawing, { strokeWidth: 1.4 });

/** Fills the closed shapes. Some outlines only end where they began: `fillsOpen` takes those too. */
export function solid(drawing: Drawing, fillsOpen = false): Drawing {
  return restyle(drawing, { fill: 'currentColor' }, fillsOpen ? undefined : isClosed);
}

/** The look of what is active: filled so lightly that the inner lines stay. */
export function tinted(drawing: Drawing, fillsOpen = false): Drawing {
  return restyle(solid(drawing, fillsOpen), { fillOpacity: 0.4 });
}

/** Around the middle, and then moved down and right by `shift`. The lines stay nearly as strong as they were. */
export function scaled(drawing: Drawing, factor: number, shift = 0): Drawing {
  const offset = 12 * (1 - factor) + shift;
  const transform = `translate(${offset} ${offset}) scale(${factor})`;
  return restyle(drawing, { transform, strokeWidth: 2 / Math.sqrt(factor) });
}
