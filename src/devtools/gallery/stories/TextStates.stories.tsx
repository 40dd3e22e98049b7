/*
 * Shows one text type under different settings, either in the plain text component or in the one
 * that shortens text by measuring. The isMeasured arg picks both the component and its table of
 * samples, PLAIN or CUT. Every specimen has the same fixed width, so that the line limits have
 * something to cut against and the results can be compared.
 */
import { getValue } from '../../../ui/foundation/getValue';
import { TextType } from '../../../ui/foundation/text/TextType';
import { EllipsizeAccuracy } from '../../../ui/kit/text/ellipsis/ellipsize';
import { ZorvanEllipsizedText } from '../../../ui/kit/text/ellipsis/ZorvanEllipsizedText';
import type { ZorvanTextProps } from '../../../ui/kit/text/ZorvanText';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { defineStories } from '../defineStories';
import { Specimen, Specimens } from '../Specimen';
import { longText, shortText } from '../sampleTexts';

/**
 * 350 on mobile and 600 elsewhere.
 */
const WIDTH = getValue({ defaultValue: 600, mobile: 350 });

/**
 * The last two entries hold the same Hebrew text with a number, so forceLTR is the only difference
 * between them.
 */
const PLAIN: Record<string, ZorvanTextProps> = {
  default: { children: shortText },
  upperCase: { children: shortText, upperCase: true },
  trimLine: { children: shortText, trimLine: true, style: { backgroundColor: '#444' } },
  'one line': { children: longText, numberOfLines: 1 },
  'three lines': { children: longText, numberOfLines: 3 },
  'its own direction': { children: 'ערוץ 12+' },
  forceLTR: { children: 'ערוץ 12+', forceLTR: true },
};

/**
 * "By character" and "by word" differ only in the accuracy, which the first leaves to the
 * component's default. "Fits" has two spaces on either side of a short text, to show how the edges
 * are treated when little or nothing has to be cut.
 */
const CUT = {
  'one line': { children: longText, numberOfLines: 1 },
  'by character': { children: longText, numberOfLines: 3 },
  'by word': { children: longText, numberOfLines: 3, customEllipsizeAccuracy: EllipsizeAccuracy.Word },
  upperCase: { children: longText, numberOfLines: 2, upperCase: true },
  fits: { children: `  ${shortText}  `, numberOfLines: 2 },
};

/**
 * The textType is set after the sample's own props, so no table entry can override it.
 */
function Texts({ textType, isMeasured }: { readonly textType: TextType; readonly isMeasured: boolean }) {
  const texts = isMeasured
    ? Object.entries(CUT).map(([label, props]) => (
        <Specimen key={label} label={label} width={WIDTH}>
          <ZorvanEllipsizedText {...props} textType={textType} testID={label} />
        </Specimen>
      ))
    : Object.entries(PLAIN).map(([label, props]) => (
        <Specimen key={label} label={label} width={WIDTH}>
          <ZorvanText {...props} textType={textType} />
        </Specimen>
      ));
  return <Specimens>{texts}</Specimens>;
}

export default defineStories({
  component: Texts,
  args: { textType: TextType.Body, isMeasured: false },
  controls: { textType: [TextType.Body, TextType.TileInfo, TextType.Title3] },
  stories: { Default: {}, Ellipsized: { isMeasured: true } },
});
