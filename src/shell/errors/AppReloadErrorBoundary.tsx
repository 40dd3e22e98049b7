import type { ReactNode } from 'react';
import { useContext, useEffect, useState } from 'react';
import { CodeLoadError } from '../../core/errors';
import { loadAllTexts } from '../../i18n/translationLoader';
import { useTranslation } from '../../i18n/useTranslation';
import { removeSplash } from '../../ui/frame/LoadingScreen';
import { useReloadAction } from '../../ui/frame/useReloadAction';
import { ErrorBoundary } from '../../ui/kit/ErrorBoundary';
import { FocusLayerManager, FocusParentContext } from '../../ui/kit/focus/FocusParent';
import { IconType } from '../../ui/kit/icon/IconType';
import { PortalManager } from '../../ui/kit/modal/PortalManager';
import { zorvanExtra } from '../../ui/kit/zorvanExtra';
import { ZorvanLazyError } from '../../ui/kit/zorvanLazy';
import { ErrorPage } from './ErrorPage';

interface Props {
  /** False where the menu over the page has one. */
  readonly hasLogo?: boolean;
  readonly children: ReactNode;
}

/** What fails to draw or to load ends in a page that offers a restart, never in a blank one. */
export function AppReloadErrorBoundary({ hasLogo, children }: Props) {
  return (
    <ErrorBoundary renderErrorFallback={(error) => <UnrecoverableErrorFallback error={error} hasLogo={hasLogo} />}>
      {children}
    </ErrorBoundary>
  );
}

const ErrorReport = zorvanExtra(async () => {
  const [module] = await Promise.all([import('./ErrorReport'), loadAllTexts()]);
  return module.ErrorReport;
});

export function UnrecoverableErrorFallback({
  error,
  hasLogo,
}: {
  readonly error?: unknown;
  readonly hasLogo?: boolean;
}) {
  const { t } = useTranslation();
  const [isOffline, setIsOffline] = useState(false);
  const reload = useReloadAction(() => setIsOffline(true));
  const isInLayer = useContext(FocusParentContext) !== undefined;
  const isChunkMissing = error instanceof ZorvanLazyError || error instanceof CodeLoadError;
  const reason = isChunkMissing ? 'error.unrecoverableWebLazyLoadError.message' : 'common.unrecoverableError';
  useEffect(removeSplash, []);

  const page = (
    <ErrorPage
      icon={IconType.ErrorUnknown}
      title={t(isOffline ? 'common.noInternetConnectionTitle' : 'common.error')}
      message={t(isOffline ? 'common.noInternetConnectionMessage' : reason)}
      actions={[reload]}
      hasLogo={hasLogo}
    >
      <ErrorReport />
    </ErrorPage>
  );
  if (isInLayer) return page;
  // In place of the whole interface, it has to bring the layer without which no key reaches its buttons.
  return (
    <PortalManager>
      <FocusLayerManager>{page}</FocusLayerManager>
    </PortalManager>
  );
}
