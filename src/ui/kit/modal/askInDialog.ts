import type { ReactNode } from 'react';
import { Log } from '../../../core/log';
import { loadAllTexts } from '../../../i18n/translationLoader';
import { showDialog } from './DialogHost';

interface DialogOptions {
  /** No other question takes its place: those that come meanwhile wait. */
  readonly stays?: boolean;
}

/** Draws a question that belongs to no screen, and resolves with what the viewer answers. */
export async function askInDialog<Answer>(
  draw: (answer: (value: Answer) => void) => ReactNode,
  { stays }: DialogOptions = {},
): Promise<Answer> {
  await loadAllTexts().catch((error: unknown) => Log.warn('Dialog', 'The texts could not be loaded', error));
  return new Promise((resolve) => {
    const close = showDialog(
      draw((answer) => {
        close();
        resolve(answer);
      }),
      stays,
    );
  });
}
