import type { GuideLayers } from './GuidePainter';

export function addBox(parent: HTMLElement, className: string): HTMLElement {
  const box = document.createElement('div');
  box.className = className;
  parent.append(box);
  return box;
}

/** Each layer moves within a window of its own, so that nothing passes under the channels or the times. */
export function createLayers(body: HTMLElement): GuideLayers {
  const addLayer = (name: string) => addBox(addBox(body, `guide-window guide-${name}-window`), 'guide-layer');
  const [programmes, channels, times] = [addLayer('programmes'), addLayer('channels'), addLayer('times')];
  return { programmes, channels, times, line: addBox(times, 'guide-line') };
}

export interface ScrolledLayers extends GuideLayers {
  /** As large as all that can be scrolled. */
  readonly canvas: HTMLElement;
}

/** The browser itself scrolls them, and holds the times and the channels at their edges. */
export function createScrolledLayers(scroller: HTMLElement): ScrolledLayers {
  const canvas = addBox(scroller, 'guide-canvas');
  const times = addBox(canvas, 'guide-times-bar');
  addBox(times, 'guide-corner');
  const channels = addBox(canvas, 'guide-channels-bar');
  const programmes = addBox(canvas, 'guide-programmes');
  return { canvas, programmes, channels, times: addBox(times, 'guide-times'), line: addBox(programmes, 'guide-line') };
}
