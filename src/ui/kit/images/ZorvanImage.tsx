import type { ImgHTMLAttributes } from 'react';
import { memo } from 'react';
import { Log } from '../../../core/log';
import { createStyleResolver } from '../../foundation/elements/resolveStyle';
import type { StyleProp } from '../../foundation/elements/style';
import { useRtl } from '../../foundation/hooks/useRtl';

export interface ZorvanImageProps extends Omit<ImgHTMLAttributes<HTMLImageElement>, 'style' | 'src' | 'className'> {
  readonly source?: { readonly uri: string };
  /** How the picture fills a box of another shape: "cover" unless its style says otherwise. */
  readonly style?: StyleProp;
  readonly testID?: string;
}

const resolveImageStyle = createStyleResolver({
  boxSizing: 'border-box',
  flexShrink: 0,
  minWidth: 0,
  minHeight: 0,
  // A picture doesn't stretch between the edges that its style names, as a view does.
  width: '100%',
  height: '100%',
  objectFit: 'cover',
});

export const ZorvanImage = memo(function ZorvanImage({ source, style, testID, ...props }: ZorvanImageProps) {
  const isRtl = useRtl();
  if (source) {
    const resolved = resolveImageStyle(style, isRtl);
    return <img alt="" draggable={false} {...props} data-testid={testID} src={source.uri || undefined} {...resolved} />;
  }
  Log.error('ZorvanImage', 'source or must be defined');
  return null;
});
