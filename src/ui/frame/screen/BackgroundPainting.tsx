import { useLayoutEffect, useRef, useState } from 'react';
import type { Size } from '../../../model/pictures/Picture';
import { fadeIn } from '../../foundation/animation/browserMotion';
import { dimensions } from '../../foundation/dimensions';
import { View } from '../../foundation/elements/View';
import { useScreenInfo } from '../../foundation/navigation/useScreenInfo';
import { createStyles, defaultStyles } from '../../foundation/theme/createStyles';
import { setBackgroundRendering } from './backgroundRendering';
import type { BackgroundLook } from './screenBackground';

const LONGER_SIDE = 320;

const layerStyle = { position: 'absolute', width: '100%', height: '100%', objectFit: 'cover' } as const;

const styles = createStyles({
  // The canvas below has the colour that the first screen was painted on.
  background: {
    ...defaultStyles.fill,
    pointerEvents: 'none',
    animationName: fadeIn,
    animationDuration: '400ms',
  },
});

/** A small bitmap, stretched: a CSS gradient this large is computed at each repaint. */
export function BackgroundPainting({ start, end, pictureUrl, pictureOpacity = 1 }: BackgroundLook) {
  const { width, height } = useScreenInfo().size;
  const canvas = useRef<HTMLCanvasElement>(null);
  const [picture, setPicture] = useState<HTMLImageElement>();
  const scale = LONGER_SIDE / Math.max(width, height);
  const size = { width: Math.round(width * scale), height: Math.round(height * scale) };

  useLayoutEffect(() => {
    const context = canvas.current?.getContext('2d');
    if (!context) return;
    paintGlow(context, start, end);
    if (pictureUrl && picture) paintPicture(context, picture, pictureOpacity);
    setBackgroundRendering({ canvas: context.canvas });
  });
  useLayoutEffect(() => () => setBackgroundRendering(undefined), []);

  return (
    <View testID="app_background" aria-hidden style={styles.background}>
      <canvas ref={canvas} {...size} style={layerStyle} />
      {pictureUrl && (
        <img
          key={pictureUrl}
          src={pictureUrl}
          alt=""
          decoding="async"
          fetchPriority="low"
          style={{ ...layerStyle, opacity: picture ? pictureOpacity : 0, transition: 'opacity 400ms linear' }}
          onLoad={({ currentTarget }) => setPicture(currentTarget)}
        />
      )}
    </View>
  );
}

function paintGlow(context: CanvasRenderingContext2D, start: string, end: string): void {
  const { width, height } = context.canvas;
  const { rotation, scaleX, scaleY } = dimensions.gradientBackground;
  const glow = context.createRadialGradient(0, 0, 0, 0, 0, 1);
  glow.addColorStop(0, start);
  glow.addColorStop(1, end);
  context.fillStyle = end;
  context.fillRect(0, 0, width, height);
  context.save();
  context.translate(width / 2, height / 2);
  context.rotate((rotation * Math.PI) / 180);
  context.scale((scaleX * width) / 2, (scaleY * height) / 2);
  context.fillStyle = glow;
  context.fillRect(-1, -1, 2, 2);
  context.restore();
}

/** As "object-fit: cover" does. */
function paintPicture(context: CanvasRenderingContext2D, picture: HTMLImageElement, opacity: number): void {
  const canvas: Size = context.canvas;
  const scale = Math.max(canvas.width / picture.naturalWidth, canvas.height / picture.naturalHeight);
  const [width, height] = [picture.naturalWidth * scale, picture.naturalHeight * scale];
  context.globalAlpha = opacity;
  context.drawImage(picture, (canvas.width - width) / 2, (canvas.height - height) / 2, width, height);
  context.globalAlpha = 1;
}
