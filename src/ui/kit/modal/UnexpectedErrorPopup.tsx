import { useTranslation } from '../../../i18n/useTranslation';
import { LazyErrorPopup } from './lazyPopups';

/** For a failure of which nothing more can be said. It shows while it is mounted. */
export function UnexpectedErrorPopup({ onClose }: { readonly onClose: () => void }) {
  const { t } = useTranslation();
  return <LazyErrorPopup error={{ message: t('common.unexpectedError') }} onClose={onClose} />;
}
