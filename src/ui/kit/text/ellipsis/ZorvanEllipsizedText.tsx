import { createContext, memo, useContext, useRef, useState } from 'react';
import { Log } from '../../../../core/log';
import { useLocalized } from '../../../../i18n/useLocalized';
import { View } from '../../../foundation/elements/View';
import { useChangeEffect } from '../../../foundation/hooks/useChangeEffect';
import { useFunction } from '../../../foundation/hooks/useFunction';
import { useSafeAwait } from '../../../foundation/hooks/useSafeAwait';
import { useTimer } from '../../../foundation/hooks/useTimer';
import { TextType } from '../../../foundation/text/TextType';
import { getMinTextWidth, getTextStyle } from '../../../foundation/text/textStyles';
import { createStyles, defaultStyles } from '../../../foundation/theme/createStyles';
import type { ZorvanBaseTextProps } from '../ZorvanBaseText';
import { ZorvanBaseText } from '../ZorvanBaseText';
import { browserTextMeasurer } from './browserTextMeasurer';
import type { EllipsizeAccuracy } from './ellipsize';
import { ellipsize } from './ellipsize';

const REMEASURE_DELAY_MS = 500;

export const TextMeasurerContext = createContext(browserTextMeasurer);

export interface ZorvanEllipsizedTextProps extends ZorvanBaseTextProps {
  readonly children: string;
  readonly numberOfLines: number;
  readonly upperCase?: boolean;
  readonly customEllipsizeAccuracy?: EllipsizeAccuracy;
  readonly customEllipsizeWordThreshold?: number;
}

const styles = createStyles({ row: { flexDirection: 'row' }, text: { flexShrink: 1, flexGrow: 1 } });

/** Cuts its text by measuring it. It is hidden until the first cut, and a change of width alone doesn't cut again. */
export const ZorvanEllipsizedText = memo(function ZorvanEllipsizedText({
  children,
  numberOfLines,
  upperCase,
  textType = TextType.Body,
  style,
  customEllipsizeAccuracy: accuracy,
  customEllipsizeWordThreshold: wordThreshold,
  onReady,
  ...props
}: ZorvanEllipsizedTextProps) {
  const { toUpperCase } = useLocalized();
  const text = upperCase ? toUpperCase(children) : children;
  const maxLines = Math.max(1, numberOfLines);
  const measurer = useContext(TextMeasurerContext);
  const container = useRef<HTMLElement>(null);
  /** The cut that was begun for the present inputs. */
  const cutting = useRef<Promise<string>>(undefined);
  const [shownText, setShownText] = useState<string>();
  const { setTimer, clearTimer } = useTimer();
  const safeAwait = useSafeAwait();

  const reportReady = useFunction(() => onReady?.(true));
  const cutToWidth = useFunction(async (width: number) => {
    clearTimer();
    if (cutting.current || width < getMinTextWidth(textType)) return;
    const box = { text: text.trim(), width, style: getTextStyle({ textType }) };
    const cut: Promise<string> = ellipsize(measurer, box, maxLines, { accuracy, wordThreshold }).catch((error) => {
      if (cutting.current === cut) Log.error('ZorvanEllipsizedText', 'Failed to update the text - got error', error);
      return box.text;
    });
    cutting.current = cut;
    const finalText = await safeAwait(cut);
    if (cutting.current !== cut) return;
    setShownText(finalText);
    reportReady();
  });

  useChangeEffect(() => {
    cutting.current = undefined;
    setShownText(text);
    onReady?.(false);
    // A new text of the old size brings no layout event.
    setTimer(() => void cutToWidth(container.current?.offsetWidth ?? 0), REMEASURE_DELAY_MS);
  }, [text, maxLines, textType, style]);

  return (
    <View ref={container} style={styles.row} onLayout={({ width }) => void cutToWidth(width)}>
      <ZorvanBaseText
        {...props}
        numberOfLines={maxLines}
        textType={textType}
        style={[styles.text, style, shownText === undefined && defaultStyles.transparent]}
      >
        {shownText ?? text}
      </ZorvanBaseText>
    </View>
  );
});
