import type { Fields } from '../../core/lenient';
import type { PVRQuota } from '../recordings/recordingTypes';
import type { ProfileData } from './profile';

export enum ConsentSlug {
  ZorvanEula = 'zorvan-eula',
  ConsentMarketing = 'consent-marketing',
  ConsentRecommendations = 'consent-recommendations',
}

/** The customer's answer to one consent. */
export interface ConsentInfo {
  readonly name: string;
  readonly version: string;
  readonly accepted: boolean;
  readonly timestamp?: Date;
}

/** Each back office answers the part of this that it knows. */
export interface CustomerData {
  readonly id?: string;
  readonly externalId?: string;
  readonly regionId?: string;
  readonly isAnonymous?: boolean;
  readonly stylingName?: string;
  readonly acceptedEULAVersion?: string;
  readonly consentsInfo?: readonly ConsentInfo[];
  readonly customData?: Fields;
  readonly profiles?: readonly ProfileData[];
  readonly mainProfile?: ProfileData;
  readonly defaultProfileId?: string;
  readonly pvrQuota?: PVRQuota;
  /** Set where recordings expire. */
  readonly retentionWindow?: number;
}

export enum ConsentType {
  Mandatory = 'MANDATORY',
  Optional = 'OPTIONAL',
  Disclaimer = 'DISCLAIMER',
}

export function isConsentType(text: string | null | undefined): text is ConsentType {
  return Object.values(ConsentType).some((type) => type === text);
}

/** The values are those of the back offices. */
export enum ConsentState {
  ACCEPT = 'Accept',
  REJECT = 'Reject',
}

/** Something that the customer is asked to agree to. */
export interface ConsentDefinition {
  readonly name: string;
  readonly version: string;
  readonly type: ConsentType;
  readonly title: string;
  /** What it is about, in a line or two. */
  readonly shortDescription?: string;
  /** Its text. */
  readonly consent: string;
  readonly isDefaultChecked: boolean;
}
