import type { ComponentProps } from 'react';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import type { BankSlipInfo } from '../../../model/commerce/subscriptionPayments';
import { isSavingFilesSupported } from '../../../platform/capabilities';
import { dimensions } from '../../../ui/foundation/dimensions';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { toastUnexpectedError } from '../../../ui/kit/modal/toastUnexpectedError';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { BankSlipNumberButton } from './BankSlipNumberButton';
import { ResultView } from './ResultView';

const stylesUpdater = new LaterStylesUpdater(({ registration }) =>
  createStyles({
    number: {
      color: registration.accountActivation.title,
      marginTop: dimensions.margins.large,
      textAlign: 'center',
      direction: 'ltr',
    },
  }),
);

interface Props extends Pick<ComponentProps<typeof ResultView>, 'message' | 'summary' | 'summaryTitle'> {
  readonly slip: BankSlipInfo;
  /** That is paid with it. */
  readonly subscriptionName: string;
  /** Beside those that lead to the slip. */
  readonly actions: ComponentProps<typeof ResultView>['actions'];
}

/** What the viewer pays at the bank. */
export function BankSlip({ slip, subscriptionName, actions = [], ...result }: Props) {
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  const open = () =>
    mw.system.openLink(slip.downloadUrl).catch((error: unknown) => {
      Log.error('BankSlip', 'The slip could not be opened', error);
      toastUnexpectedError();
    });
  // Browsers allow it to secure pages alone.
  const canCopy = isSavingFilesSupported && 'clipboard' in navigator;
  return (
    <ResultView
      {...result}
      isPending
      title={t('registration.subscriptionSummary.bankSlipTitle', { subscriptionName })}
      actions={[
        isSavingFilesSupported && {
          testID: 'button_bank_slip_print',
          text: t('payments.bankSlip.actions.print'),
          isMain: true,
          run: open,
        },
        ...actions,
      ]}
    >
      {canCopy ? (
        <BankSlipNumberButton number={slip.reference} />
      ) : (
        <ZorvanText textType={TextType.FormResultMessage} style={styles.number}>
          {slip.reference}
        </ZorvanText>
      )}
    </ResultView>
  );
}
