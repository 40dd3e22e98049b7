import type { ReactNode } from 'react';
import { isValidElement } from 'react';
import { Log } from '../../../core/log';
import { loadAllTexts } from '../../../i18n/translationLoader';
import { showDialog } from './DialogHost';

interface DialogOptions {
  /** No other question takes its place: those that come meanwhile wait. */
  readonly stays?: boolean;
}

interface Asked {
  /** The component that draws it. */
  readonly kind: unknown;
  readonly answer: Promise<unknown>;
}

let latest: Asked | undefined;

/**
 * Draws a question that belongs to no screen, and resolves with what the viewer answers. The second of two quick presses
 * gets the answer to the first.
 */
export async function askInDialog<Answer>(
  draw: (answer: (value: Answer) => void) => ReactNode,
  { stays }: DialogOptions = {},
): Promise<Answer> {
  const before = latest;
  await loadAllTexts().catch((error: unknown) => Log.warn('Dialog', 'The texts could not be loaded', error));
  let close = () => {};
  let resolve = (_value: Answer) => {};
  const content = draw((value) => {
    close();
    resolve(value);
  });
  const kind = isValidElement(content) ? content.type : undefined;
  // The dialog had no keys yet when this was asked.
  if (latest && latest !== before && latest.kind === kind) return latest.answer as Promise<Answer>;
  const answer = new Promise<Answer>((settle) => {
    resolve = settle;
  });
  latest = { kind, answer };
  close = showDialog(content, stays);
  return answer;
}
