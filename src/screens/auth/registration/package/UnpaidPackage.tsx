import type { Translate } from '../../../../i18n/i18n';
import { useTranslation } from '../../../../i18n/useTranslation';
import { getResumedChangePaymentMethodErrorMessage } from '../../../../i18n/wording/paymentErrors';
import { useShownError } from '../../../../ui/kit/modal/shownErrors';
import { PackageNotice } from './PackageNotice';
import type { PackageProgress } from './packageProgress';

interface Props {
  readonly progress: OpenPackage;
  /** To the plans. */
  readonly onNext: () => void;
}

type OpenPackage = Extract<PackageProgress, { kind: 'open' }>;

/** Whoever has turned back from paying knows that, and sees the plans at once. */
export function isUnpaid({ stage, refusal }: OpenPackage): boolean {
  return Boolean(refusal) || stage === 'left' || stage === 'refused' || stage === 'confirm';
}

/** For whoever comes back to a plan that isn't paid. */
export function UnpaidPackage({ progress, onNext }: Props) {
  const { t } = useTranslation();
  const { label, ...texts } = describe(t, progress);
  const { refusal } = progress;
  useShownError(refusal ? texts.message : undefined, refusal);
  return <PackageNotice {...texts} buttonText={label} onButtonPress={async () => onNext()} />;
}

function describe(t: Translate, { stage, refusal }: OpenPackage) {
  const key = 'registration.selectResult';
  if (!refusal && stage === 'left') {
    return {
      title: t(`${key}.registrationIncomplete.title`),
      message: t(`${key}.registrationIncomplete.message`),
      label: t('common.continue'),
    };
  }
  return {
    title: t(`${key}.paymentProblem.title`),
    message: refusal ? getResumedChangePaymentMethodErrorMessage(refusal, t) : t(`${key}.paymentProblem.message`),
    label: t('common.tryAgain'),
  };
}
