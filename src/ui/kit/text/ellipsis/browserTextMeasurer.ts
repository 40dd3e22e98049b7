import type { TextBox, TextMeasurer } from './TextMeasurer';

function createProbe({ text, width, style }: TextBox): HTMLElement {
  const probe = document.createElement('div');
  const { fontSize, letterSpacing = 0, lineHeight, ...face } = style;
  Object.assign(probe.style, face, {
    position: 'fixed',
    visibility: 'hidden',
    whiteSpace: 'pre-wrap',
    overflowWrap: 'break-word',
    width: `${width}px`,
    fontSize: `${fontSize}px`,
    letterSpacing: `${letterSpacing}px`,
  });
  probe.textContent = text;
  return probe;
}

async function findLineStarts(box: TextBox): Promise<number[]> {
  const { fontSize, fontFamily } = box.style;
  // The face that stands in until the file has come has other widths. If the file fails, it is the one that is drawn.
  await document.fonts.load(`${fontSize}px ${fontFamily}`, box.text).catch(() => undefined);

  const probe = document.body.appendChild(createProbe(box));
  const characters = probe.firstChild;
  const range = document.createRange();
  const starts: number[] = [];
  let lineTop = Number.NEGATIVE_INFINITY;
  for (let offset = 0; characters && offset < box.text.length; offset++) {
    range.setStart(characters, offset);
    range.setEnd(characters, offset + 1);
    // A line's first character may also have an empty rectangle at the end of the line before.
    const top = Array.from(range.getClientRects()).pop()?.top;
    if (top === undefined || top < lineTop + fontSize / 2) continue;
    lineTop = top;
    starts.push(offset);
  }
  probe.remove();
  return starts;
}

/** One layout answers for all lines of a box. */
const measured = new WeakMap<TextBox, Promise<number[]>>();

export const browserTextMeasurer: TextMeasurer = {
  async measureLine(box, lineIndex) {
    const pending = measured.get(box) ?? findLineStarts(box);
    measured.set(box, pending);
    const starts = await pending;
    const lineCount = starts.length;
    if (lineIndex >= lineCount) return { lineCount };
    return { lineCount, start: starts[lineIndex], end: starts[lineIndex + 1] ?? box.text.length };
  },
};
