import type { ErrorInfo, ReactNode } from 'react';
import { Component, useEffect, useState } from 'react';
import { Log } from '../../core/log';
import { useTranslation } from '../../i18n/useTranslation';
import { platformServices } from '../../platform/platformServices';
import { IconType } from '../../ui/kit/icon/IconType';
import { ZorvanLazyError } from '../../ui/kit/zorvanLazy';
import { removeSplash } from '../LoadingScreen';
import { ErrorPage } from './ErrorPage';

const TAG = 'ErrorBoundary';

interface State {
  readonly failure?: 'chunk' | 'render';
}

/** What fails to draw or to load ends in a page that offers a restart, never in a blank one. */
export class AppReloadErrorBoundary extends Component<{ readonly children: ReactNode }, State> {
  override state: State = {};

  static getDerivedStateFromError(error: unknown): State {
    return { failure: error instanceof ZorvanLazyError ? 'chunk' : 'render' };
  }

  override componentDidCatch(error: unknown, { componentStack }: ErrorInfo): void {
    Log.error(TAG, 'Unknown error', error, componentStack);
  }

  override render(): ReactNode {
    const { failure } = this.state;
    return failure ? <UnrecoverableErrorFallback isChunkMissing={failure === 'chunk'} /> : this.props.children;
  }
}

function UnrecoverableErrorFallback({ isChunkMissing }: { readonly isChunkMissing: boolean }) {
  const { t } = useTranslation();
  const [isReloading, setIsReloading] = useState(false);
  useEffect(removeSplash, []);

  const reload = () => {
    setIsReloading(true);
    platformServices.lifecycle.restart({ profileSelected: false }).catch((error: unknown) => {
      Log.error(TAG, 'Restarting failed', error);
      setIsReloading(false);
    });
  };

  return (
    <ErrorPage
      icon={IconType.ErrorUnknown}
      title={t('common.error')}
      message={t(isChunkMissing ? 'error.unrecoverableWebLazyLoadError.message' : 'common.unrecoverableError')}
      actions={[
        { text: t('common.reload'), testID: 'button_retry', onPress: reload, loading: isReloading, highlighted: true },
      ]}
    />
  );
}
