/*
 * A union told apart by `type`: checking it first is what gives access to `message` or `reasons`.
 */
import type { FeedbackReason } from './Page';

export enum FeedbackType {
  None = 'None',
  Message = 'Message',
  Reasons = 'Reasons',
}

export type FeedbackDefinition =
  | { readonly type: FeedbackType.None }
  | { readonly type: FeedbackType.Message; readonly message: string }
  | { readonly type: FeedbackType.Reasons; readonly reasons: readonly FeedbackReason[] };
