import { useId } from 'react';

/** Whatever names an element of the drawing, or refers to one. */
const IDS = /(\sid=["']|url\(["']?#|href=["']#)/g;

interface Props {
  /** An SVG document with a `viewBox`. It may take the colour as `currentColor`. */
  readonly svg: string;
  readonly height: number;
  readonly color?: string;
  /** Without it the drawing is mere decoration. */
  readonly label?: string;
}

/** Part of the page, not an image: so it is there with the first frame, and follows the styling. */
export function Drawing({ svg, height, color, label }: Props) {
  // Drawings of one page share their ids: a logo would take the colours of another one's "gradient".
  const own = svg.replace(IDS, `$1${useId()}`);
  // A style, since most programs write a width and a height into the drawing.
  const html = { __html: own.replace('<svg', `<svg style="width:auto;height:${height}px"`) };
  const role = label ? { role: 'img', 'aria-label': label } : { 'aria-hidden': true };
  // biome-ignore lint/security/noDangerouslySetInnerHtml: only files of the brand come here, never an answer
  return <span {...role} style={{ display: 'flex', color }} dangerouslySetInnerHTML={html} />;
}
