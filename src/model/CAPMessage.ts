export interface CAPResource {
  readonly description: string;
  readonly mimeType: string;
  readonly uri?: string;
  readonly derefUri?: string;
}

/** An alert in one language. */
export interface CAPInfo {
  readonly language: string;
  readonly event: string;
  readonly senderName: string;
  readonly instruction: string;
  readonly description: string;
  readonly expires?: Date;
  readonly areasDescriptions: readonly string[];
  readonly resources: readonly CAPResource[];
  readonly params: Readonly<Record<string, string>>;
}

/** A public emergency alert in the Common Alerting Protocol. */
export interface CAPMessage {
  readonly id: string;
  readonly infos: readonly CAPInfo[];
}
