import type { Styling } from './Styling';

export enum CMSEvent {
  /** An offer, which the interface confirms with `stylingApplied`. Null asks for the built-in look. */
  NewStyling = 'newStyling',
  NewStylingApplied = 'newStylingApplied',
  CmsInitialized = 'cmsInitialized',
}

export interface CMSEvents {
  [CMSEvent.NewStyling]: [styling: Styling | null];
  [CMSEvent.NewStylingApplied]: [styling: Styling | null];
  [CMSEvent.CmsInitialized]: [];
}
