import type { Ref } from 'react';
import { useEffect, useImperativeHandle, useRef, useState } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { isBigScreen } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { size } from '../../../ui/foundation/scales';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import type { InteractiveHandle } from '../../../ui/kit/Interactive';
import { Interactive } from '../../../ui/kit/Interactive';

export interface ProviderFieldsHandle {
  /** Empty, for the provider to fill. */
  readonly place: HTMLElement | null;
  /** The provider's frames have the keys, or give them back. */
  setIsEdited(isEdited: boolean): void;
  /** Takes the keys back on a big screen, where nothing else can: no arrow leaves a frame. */
  leave(): void;
}

interface Props {
  /** For fields that are drawn in dark colours alone. */
  readonly isLight?: boolean;
  readonly onEnter: () => void;
  readonly ref: Ref<ProviderFieldsHandle>;
}

const { inputs, inputBorderRadius } = dimensions;

const stylesUpdater = new LaterStylesUpdater(({ input, defaultColors, paymentMethodIFrame }) =>
  createStyles({
    box: {
      width: '100%',
      minHeight: inputs.height,
      justifyContent: 'center',
      padding: inputs.padding,
      borderRadius: inputBorderRadius,
      backgroundColor: input.background.unfocused,
    },
    // Its texts have the size that a screen close by needs.
    light: { backgroundColor: paymentMethodIFrame.background, zoom: `${size(1.6, 1)}` },
    focused: { boxShadow: `0 0 0 ${inputs.focusBorder}px ${defaultColors.accent}` },
    // Card numbers are read from left to right in every language. A frame is opaque unless it has its page's scheme.
    place: { width: '100%', direction: 'ltr', colorScheme: 'light' },
  }),
);

/**
 * The room for the fields of a payment provider. They are frames, which keep each key to themselves, so all of them are
 * one stop for the focus: OK leads in.
 */
export function ProviderFields({ isLight, onEnter, ref }: Props) {
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  const place = useRef<HTMLElement>(null);
  const box = useRef<InteractiveHandle>(null);
  const [isEdited, setIsEdited] = useState(false);
  useEffect(() => void box.current?.forceFocus(), []);
  // An on-screen keyboard, or a turn of the device, may leave little room.
  useEffect(() => {
    if (!isEdited) return;
    const show = () => place.current?.scrollIntoView({ block: 'center' });
    window.addEventListener('resize', show);
    return () => window.removeEventListener('resize', show);
  }, [isEdited]);
  useImperativeHandle(
    ref,
    () => ({
      get place() {
        return place.current;
      },
      setIsEdited,
      leave() {
        if (isBigScreen) box.current?.nativeElement?.focus({ preventScroll: true });
      },
    }),
    [],
  );
  return (
    <Interactive
      ref={box}
      accessibilityLabel={t('payments.method.stripe')}
      testID="provider_fields"
      pressFeedbackDisabled
      style={[styles.box, isLight && styles.light, isEdited && styles.focused]}
      styleFocused={styles.focused}
      onPress={onEnter}
    >
      <View ref={place} style={styles.place} />
    </Interactive>
  );
}
