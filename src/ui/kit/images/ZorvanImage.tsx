import { memo } from 'react';
import type { ImageProps } from 'react-native';
import { Image } from 'react-native';
import { Log } from '../../../core/log';

export type ZorvanImageProps = ImageProps;

export const ZorvanImage = memo(function ZorvanImage(props: ZorvanImageProps) {
  if (props.source) return <Image {...props} resizeMethod="resize" />;
  Log.error('ZorvanImage', 'source or must be defined');
  return null;
});
