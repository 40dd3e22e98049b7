import { useEffect } from 'react';
import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import type { TitleObject } from '../../../model/media/TitleObject';
import { isBigScreen } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { useCountdown } from '../../../ui/foundation/hooks/useCountdown';
import { useEventListener } from '../../../ui/foundation/hooks/useEventListener';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import { ZorvanButtonTheme } from '../../../ui/kit/buttons/ZorvanButtonTheme';
import { IconType } from '../../../ui/kit/icon/IconType';
import { nativeActionEmitter } from '../../../ui/kit/input/nativeActionEmitter';
import { isPress } from '../../../ui/kit/input/nativeActions';
import type { OfferHandlers } from '../overlay/overlayParts';
import { canStartByItself } from './offerRules';
import { getPurchaseActions } from './panelActions';
import { ZorvanButtonsMenu } from './ZorvanButtonsMenu';

const { margins } = dimensions;

const styles = createStyles({
  button: { marginEnd: margins.large, marginVertical: margins.small },
});

export interface BingeButtonsProps {
  /** The offered one. */
  readonly title: TitleObject;
  readonly handlers: OfferHandlers;
  /** False waits for the viewer. */
  readonly autostarts: boolean;
}

/** The answers to the offer of the next episode, which starts by itself unless a key is pressed. */
export function BingeButtons({ title, handlers, autostarts }: BingeButtonsProps) {
  const { t } = useTranslation();
  const watch = () => handlers.onWatch(title);
  const { count, counting, startCounting, stopCounting } = useCountdown({ onFinish: watch });
  const mayStart = autostarts && canStartByItself(title);

  useEffect(() => {
    const seconds = mw.configuration.bingeWatchAutostartTimeInSeconds;
    if (!mayStart || seconds <= 0) return;
    startCounting(seconds);
    return stopCounting;
  }, [mayStart, startCounting, stopCounting]);
  useEventListener('NativeActionEvent', (event) => isPress(event) && stopCounting(), nativeActionEmitter, counting);

  const purchases = getPurchaseActions(title, handlers, t);
  const time = counting ? `: 00:${String(count).padStart(2, '0')}` : '';
  return (
    <ZorvanButtonsMenu actions={[...purchases, { text: t('common.cancel'), onPress: handlers.onBingeBack }]}>
      {title.isPlayAllowed() && (
        <ZorvanButton
          testID="button_watch_next"
          theme={isBigScreen ? ZorvanButtonTheme.Secondary : ZorvanButtonTheme.Quinary}
          icon={{ type: IconType.Play }}
          text={`${t('zapper.watchNext')}${time}`}
          style={styles.button}
          hasTvPreferredFocus
          onPress={watch}
        />
      )}
    </ZorvanButtonsMenu>
  );
}
