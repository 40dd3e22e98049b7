import { useEffect, useRef, useState } from 'react';
import { MWError, notSupported } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import type { CustomerPaymentMethod } from '../../../model/commerce/CustomerPaymentMethod';
import { CARD_PAGE_RETURN } from '../../../platform/cardPageReturn';
import { isAnyBrowser } from '../../../platform/flags';
import { checkLink } from '../../../platform/outsideLinks';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useSafeAwait } from '../../../ui/foundation/hooks/useSafeAwait';
import { size } from '../../../ui/foundation/scales';
import { getTextColorOn } from '../../../ui/foundation/theme/color';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { Interactive } from '../../../ui/kit/Interactive';
import { Spinner } from '../../../ui/kit/Spinner';
import { PaymentFormState } from './PaymentForm';

interface Props {
  /** By a question, which keeps the keys. */
  readonly isCovered: boolean;
  readonly onStateChange: (state: PaymentFormState) => void;
  readonly onSuccess: (stored: CustomerPaymentMethod) => void;
  /** `OperationCanceled` if the viewer has left the page by its own button. */
  readonly onFailure: (error: unknown) => void;
}

const stylesUpdater = new LaterStylesUpdater(({ paymentMethodIFrame: { background }, defaultColors }) => ({
  spinnerColor: getTextColorOn(background),
  ...createStyles({
    // A sheet on a tablet is wider than any form.
    page: { width: '100%', maxWidth: size(1000, 560), height: size(640, 420), backgroundColor: background },
    focused: { boxShadow: `0 0 0 ${dimensions.inputs.focusBorder}px ${defaultColors.accent}` },
    spinner: { position: 'absolute', top: '45%', alignSelf: 'center' },
  }),
}));

/** The provider's own page for a new card, within a frame. It ends at an address of this application. */
export function HypCardPage(props: Props) {
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  const safeAwait = useSafeAwait();
  const frame = useRef<HTMLIFrameElement>(null);
  const [url, setUrl] = useState<string>();
  const [isLoading, setIsLoading] = useState(true);

  const change = (state: PaymentFormState) => {
    setIsLoading(state === PaymentFormState.Loading);
    props.onStateChange(state);
  };
  const fail = (error: unknown) => {
    change(PaymentFormState.Error);
    props.onFailure(error);
  };
  const open = useFunction(async () => {
    try {
      if (!isAnyBrowser) throw notSupported('A card page outside a browser');
      setUrl(checkLink(await safeAwait(mw.payment.getAddCustomerPaymentMethodUrl(getReturnPrefix()))));
      // The provider's page may hang, and the viewer can leave it.
      props.onStateChange(PaymentFormState.Idle);
    } catch (error) {
      fail(error);
    }
  });
  useEffect(() => void open(), [open]);

  const enter = () => frame.current?.focus();
  const read = async () => {
    const { contentWindow } = frame.current ?? {};
    const outcome = contentWindow && readOutcome(contentWindow);
    if (!outcome) {
      change(PaymentFormState.Idle);
      if (!props.isCovered) enter();
      return;
    }
    change(PaymentFormState.Loading);
    try {
      const stored = await safeAwait(mw.payment.getCustomerPaymentMethodById(getStoredId(outcome)));
      if (!stored) throw new MWError(MWErrorType.UnknownError, 'The new card is not stored');
      change(PaymentFormState.Success);
      props.onSuccess(stored);
    } catch (error) {
      fail(error);
    }
  };

  return (
    <Interactive
      pressFeedbackDisabled
      accessibilityLabel={t('payments.method.stripe')}
      style={styles.page}
      styleFocused={styles.focused}
      onPress={enter}
    >
      {url && (
        <iframe
          ref={frame}
          src={url}
          title={t('payments.method.stripe')}
          sandbox="allow-scripts allow-same-origin allow-forms allow-popups"
          style={{ width: '100%', height: '100%', border: 0, visibility: isLoading ? 'hidden' : undefined }}
          onLoad={() => void read()}
        />
      )}
      {isLoading && (
        <View style={styles.spinner}>
          <Spinner color={styles.spinnerColor} />
        </View>
      )}
    </Interactive>
  );
}

interface CardPageOutcome {
  readonly result: string;
  readonly params: URLSearchParams;
}

/** What the provider's page puts before the name of its outcome. */
function getReturnPrefix(): string {
  return `${location.origin}${location.pathname}`.replace(/\/$/, '');
}

/** Nothing while the frame shows the provider's page, or none yet. */
function readOutcome(frame: Window): CardPageOutcome | undefined {
  try {
    const { pathname, search } = frame.location;
    const [, result] = CARD_PAGE_RETURN.exec(pathname) ?? [];
    return result ? { result, params: new URLSearchParams(search) } : undefined;
  } catch {
    // Of another origin nothing may be read.
    return undefined;
  }
}

function getStoredId({ result, params }: CardPageOutcome): number {
  if (result === 'cancel') throw new MWError(MWErrorType.OperationCanceled, 'Adding credit card cancelled by user');
  if (result === 'error') {
    throw new MWError(MWErrorType.PaymentError, `Payment error, code: ${params.get('errorCode')}`);
  }
  const id = Number.parseInt(params.get('customerPaymentMethodId') ?? '', 10);
  if (Number.isNaN(id)) throw new MWError(MWErrorType.InvalidParameter, 'Customer payment method id is not a number');
  return id;
}
