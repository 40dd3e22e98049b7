import { memo, useEffect } from 'react';
import { Log } from '../../../core/log';
import { toSvgAddress } from './svgAddress';

interface Props {
  /** An SVG document as text, or the address of one, as an imported file gives it. */
  readonly svg: string;
  readonly style?: { readonly width?: number | string; readonly height?: number | string };
}

/** Drawn as an image, in which a document's scripts can't run. */
export const ZorvanSvg = memo(function ZorvanSvg({ svg, style }: Props) {
  useEffect(() => Log.info('ZorvanSvg', `Got svg prop of type: ${typeof svg}`), [svg]);
  const address = toSvgAddress(svg);
  if (!address) return null;
  return <img alt="" src={address} draggable={false} style={{ width: style?.width, height: style?.height }} />;
});
