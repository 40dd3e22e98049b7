/*
 * Shows the image components and gradients in boxes of equal size. `SETS` holds ready-made
 * elements grouped by set and label, the story's `set` arg picks a group, and `Images` frames each
 * of its elements in a labelled specimen.
 */
import type { ReactNode } from 'react';
import { View } from '../../../ui/foundation/elements/View';
import { getValue } from '../../../ui/foundation/getValue';
import { IconType } from '../../../ui/kit/icon/IconType';
import { GradientFill, GradientFillDirection } from '../../../ui/kit/images/GradientFill';
import { calculateGradientColors } from '../../../ui/kit/images/gradientColors';
import { IconRound } from '../../../ui/kit/images/IconRound';
import { ImageRound } from '../../../ui/kit/images/ImageRound';
import { Separator } from '../../../ui/kit/images/Separator';
import { ZorvanImage } from '../../../ui/kit/images/ZorvanImage';
import { defineStories } from '../defineStories';
import { Specimen, Specimens } from '../Specimen';
import { samplePicture } from '../samplePicture';

/**
 * Also the size of the view around each specimen, which gives an extent to the gradients, as they
 * are passed none. The round ones use its height as their size.
 */
const BOX = getValue({ defaultValue: { width: 380, height: 214 }, mobile: { width: 140, height: 90 } });
const source = { uri: samplePicture() };
const fade = ['#fcb52a', '#3b2a8c'];

/**
 * The elements are made once, when the module loads, and reused in each render. The inner keys
 * serve as both label and React key. In the last gradient alphas and locations pair up by
 * position, 0.9 with 0.3, so both arrays need the same length.
 */
const SETS: Record<string, Record<string, ReactNode>> = {
  pictures: {
    ZorvanImage: <ZorvanImage source={source} style={BOX} />,
    ImageRound: <ImageRound source={source} size={BOX.height} />,
    IconRound: <IconRound type={IconType.Check} size={BOX.height} />,
    'ratio 0.5': <IconRound type={IconType.Play} size={BOX.height} iconContainerRatio={0.5} />,
    Separator: <Separator horizontal />,
    vertical: <Separator style={{ height: BOX.height }} />,
  },
  gradients: {
    GradientFill: <GradientFill colors={fade} />,
    Horizontal: <GradientFill colors={fade} direction={GradientFillDirection.Horizontal} />,
    DiagonalLeft: <GradientFill colors={fade} direction={GradientFillDirection.DiagonalLeft} />,
    'alphas, placed': <GradientFill colors={calculateGradientColors('#3b78b5', [0, 0.9, 1])} locations={[0, 0.3, 1]} />,
  },
};

/**
 * An unknown set shows an empty page, as the lookup falls back to an empty object.
 */
function Images({ set }: { readonly set: string }) {
  return (
    <Specimens>
      {Object.entries(SETS[set] ?? {}).map(([label, content]) => (
        <Specimen key={label} label={label}>
          <View style={BOX}>{content}</View>
        </Specimen>
      ))}
    </Specimens>
  );
}

/**
 * The `set` values are plain strings that must match the keys of `SETS`; the compiler won't notice
 * a misspelt one.
 */
export default defineStories({
  component: Images,
  args: { set: 'pictures' },
  stories: { Pictures: {}, Gradients: { set: 'gradients' } },
});
