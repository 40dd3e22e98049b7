import { useEffect } from 'react';
import type { Translate } from '../../../i18n/i18n';
import { useTranslation } from '../../../i18n/useTranslation';
import { DurationTranslationType } from '../../../i18n/wording/DurationTranslationType';
import { formatDuration } from '../../../i18n/wording/durations';
import { dimensions } from '../../../ui/foundation/dimensions';
import { useCountdown } from '../../../ui/foundation/hooks/useCountdown';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { QRCodeTokenStatus } from './QRCodeTokenStatus';

const COOLDOWN_S = 60;

const styles = createStyles({
  button: { marginTop: dimensions.margins.xLarge },
  clock: { marginTop: dimensions.margins.medium, textAlign: 'center' },
});

interface QRCodeRefreshButtonProps {
  readonly status: QRCodeTokenStatus;
  readonly text: string;
  readonly onPress: () => void;
}

/** Asks for a new code. After a request that failed it rests for a minute, to spare a service in trouble. */
export function QRCodeRefreshButton({ status, text, onPress }: QRCodeRefreshButtonProps) {
  const { t } = useTranslation();
  const { count: cooldownS, startCounting } = useCountdown();

  useEffect(() => startCounting(status === QRCodeTokenStatus.RefreshFailed ? COOLDOWN_S : 0), [status, startCounting]);

  return (
    <>
      <ZorvanButton
        testID="button_refresh"
        text={text}
        loading={status === QRCodeTokenStatus.RefreshStarted}
        disabled={cooldownS > 0}
        onPress={onPress}
        style={styles.button}
      />
      {cooldownS > 0 && (
        <ZorvanText testID="text_cooldown" textType={TextType.Callout} style={styles.clock}>
          {announceRefresh(t, cooldownS)}
        </ZorvanText>
      )}
    </>
  );
}

/** An operator's own wording may leave the time to stand behind it. */
function announceRefresh(t: Translate, seconds: number): string {
  const time = formatDuration(seconds, {
    durationTranslationType: DurationTranslationType.Long,
    formatSeconds: true,
    displayZeroSeconds: true,
  });
  const text = t('externalLogin.qrLogin.refreshAvailableIn', { time });
  return text.includes(time) ? text : `${text} ${time}`;
}
