import type { ErrorInfo, ReactNode } from 'react';
import { Component, useEffect } from 'react';
import { Log } from '../../core/log';
import { useTranslation } from '../../i18n/useTranslation';
import { removeSplash } from '../../ui/frame/LoadingScreen';
import { useReloadAction } from '../../ui/frame/useReloadAction';
import { IconType } from '../../ui/kit/icon/IconType';
import { ZorvanLazyError } from '../../ui/kit/zorvanLazy';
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
  const reload = useReloadAction();
  useEffect(removeSplash, []);

  return (
    <ErrorPage
      icon={IconType.ErrorUnknown}
      title={t('common.error')}
      message={t(isChunkMissing ? 'error.unrecoverableWebLazyLoadError.message' : 'common.unrecoverableError')}
      actions={[reload]}
    />
  );
}
