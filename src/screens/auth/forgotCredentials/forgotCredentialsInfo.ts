/*
 * Looks in the group titled forgot-credentials for the first component with content, and turns it
 * into a title and an HTML message.
 */
import { ComponentDataSourceType, ComponentType } from '../../../cms/componentTypes';
import type { Page } from '../../../cms/Page';
import { escapeHtml } from '../../../core/escapeHtml';

export interface ForgotCredentialsInfo {
  readonly title: string;
  /** HTML. */
  readonly message: string;
}

const PLACE = 'forgot-credentials';

/** The operator's help for whoever has forgotten how to sign in, from the page of the sign-in. */
export function readForgotCredentialsInfo({ componentGroup }: Page): ForgotCredentialsInfo | undefined {
  const components = componentGroup.find(({ title }) => title === PLACE)?.components ?? [];
  for (const { title, type, dataSource } of components) {
    if (dataSource.type !== ComponentDataSourceType.Content) continue;
    if (type === ComponentType.TextBox) return { title, message: dataSource.data };
    // Content of another type ends the search, whereas a component without content is passed over.
    if (type !== ComponentType.Content) return undefined;
    // Tags go first, then each "<" that is left: "1 < 2" has no ">" to close a tag and becomes "1
    // &lt; 2".
    const text = dataSource.data.replace(/<[^>]*>/g, '').replace(/</g, '&lt;');
    const link = typeof dataSource.extraData === 'string' && escapeHtml(dataSource.extraData);
    return { title, message: link ? `${text}<p class="ql-align-center"><a href="${link}">${link}</a></p>` : text };
  }
  return undefined;
}
