import { useEffect } from 'react';
import { doNothing } from '../../../core/stableDefaults';
import { padTimeWithZeroes, SECONDS_IN_MINUTE } from '../../../core/time';
import { useTranslation } from '../../../i18n/useTranslation';
import { dimensions } from '../../foundation/dimensions';
import { View } from '../../foundation/elements/View';
import { useCountdown } from '../../foundation/hooks/useCountdown';
import { useLtrRowStyle } from '../../foundation/hooks/useLtrRowStyle';
import { TextType } from '../../foundation/text/TextType';
import { createStyles } from '../../foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../foundation/theme/StylesUpdater';
import { Popup } from '../../kit/modal/Popup';
import type { PopupAction } from '../../kit/modal/PopupAction';
import { ZorvanText } from '../../kit/text/ZorvanText';

const { margins, opacity } = dimensions;

const stylesUpdater = new StylesUpdater(({ popup }) =>
  createStyles({
    body: { alignItems: 'center', paddingBottom: margins.xxxLarge },
    text: { textAlign: 'center', color: popup.text },
    message: { maxWidth: 700, marginBottom: margins.xxxLarge },
    part: { alignItems: 'center', marginHorizontal: margins.small },
    separator: { marginHorizontal: margins.xLarge, opacity: opacity.xlow },
  }),
);

const NO_ACTIONS: readonly PopupAction[] = [];

interface InactivityCountdownPopupProps {
  /** In seconds. */
  readonly timeout: number;
  readonly onTimeout?: () => void;
}

/** Counts down from the moment in which it appears. */
export function InactivityCountdownPopup({ timeout, onTimeout }: InactivityCountdownPopupProps) {
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  const rowStyle = useLtrRowStyle();
  const { count, startCounting, stopCounting } = useCountdown({ onFinish: onTimeout });
  useEffect(() => {
    startCounting(timeout);
    return stopCounting;
  }, [startCounting, stopCounting, timeout]);

  const minutes = Math.floor(count / SECONDS_IN_MINUTE);
  const seconds = count % SECONDS_IN_MINUTE;
  const renderPart = (value: number, unit: string) => (
    <View style={styles.part}>
      <ZorvanText textType={TextType.InactivityPopupTimeLabel} style={styles.text}>
        {padTimeWithZeroes(value)}
      </ZorvanText>
      <ZorvanText textType={TextType.Subhead} style={styles.text}>
        {unit}
      </ZorvanText>
    </View>
  );
  return (
    <Popup
      visible
      actions={NO_ACTIONS}
      title={t('inactivityPopup.title')}
      testID="inactivity_popup"
      // The key that closes it is the viewer's answer, also where an error stands in its place.
      onClose={doNothing}
    >
      <View style={styles.body}>
        <ZorvanText textType={TextType.Body} style={[styles.text, styles.message]}>
          {t('inactivityPopup.message')}
        </ZorvanText>
        <View style={rowStyle} testID="inactivity_time">
          {renderPart(minutes, t('durationFormat.long.minute', { count: minutes }))}
          <ZorvanText textType={TextType.InactivityPopupTimeSeparator} style={[styles.text, styles.separator]}>
            :
          </ZorvanText>
          {renderPart(seconds, t('durationFormat.long.second', { count: seconds }))}
        </View>
      </View>
    </Popup>
  );
}
