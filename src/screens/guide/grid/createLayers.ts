import type { GuideLayers } from './GuidePainter';

function addBox(parent: HTMLElement, className: string): HTMLElement {
  const box = document.createElement('div');
  box.className = className;
  parent.append(box);
  return box;
}

/** Each layer moves within a window of its own, so that nothing passes under the channels or the times. */
export function createLayers(body: HTMLElement): GuideLayers {
  const [programmes, channels, times] = ['programmes', 'channels', 'times'].map((name) =>
    addBox(addBox(body, `guide-window guide-${name}-window`), 'guide-layer'),
  ) as [HTMLElement, HTMLElement, HTMLElement];
  return { programmes, channels, times, now: addBox(times, 'guide-now') };
}
