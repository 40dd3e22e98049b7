import { useMemo } from 'react';
import type { Menu } from '../../cms/Menu';
import { mw } from '../../core/mw';
import type { Size } from '../../model/pictures/Picture';
import { PictureMode, PictureType } from '../../model/pictures/Picture';
import { isBigScreen } from '../../platform/flags';
import { dimensions } from '../../ui/foundation/dimensions';
import { useScreenInfo } from '../../ui/foundation/navigation/useScreenInfo';
import type { BackgroundLook } from '../../ui/frame/screen/screenBackground';
import { useScreenBackground } from '../../ui/frame/screen/screenBackground';

/** Puts behind a big screen what the operator has chosen for the category. */
export function useCategoryBackground(menu: Menu | undefined): void {
  const { size } = useScreenInfo();
  useScreenBackground(useMemo(() => (isBigScreen && menu ? findBackground(menu, size) : undefined), [menu, size]));
}

/** A picture comes before a gradient, and that before a colour. */
function findBackground(menu: Menu, { width, height }: Size): Partial<BackgroundLook> | undefined {
  const { backgroundColor: color, pictures } = menu;
  const { backgroundGradientPrimaryColor: start, backgroundGradientSecondaryColor: end } = menu;
  const picture = pictures.find(({ type }) => type === PictureType.BackgroundHorizontal);
  const plain = color ? { start: color, end: color, pictureUrl: undefined } : undefined;
  if (!picture) return start && end ? { start, end, pictureUrl: undefined } : plain;
  const pictureUrl = mw.catalog.getPictureUrl({
    media: picture,
    type: PictureType.BackgroundHorizontal,
    // So faint that nobody sees whether it is sharp.
    size: { width: width / 2, height: height / 2 },
    mode: PictureMode.CROP,
  });
  return { ...plain, pictureUrl, pictureOpacity: dimensions.opacity.xxxlow };
}
