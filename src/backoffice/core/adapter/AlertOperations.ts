import type { CAPMessage } from '../../../model/CAPMessage';

export interface AlertOperations {
  /** Without languages, in all that it has. */
  getCAPMessage(query: { readonly id: string; readonly languages: readonly string[] }): Promise<CAPMessage>;
}
