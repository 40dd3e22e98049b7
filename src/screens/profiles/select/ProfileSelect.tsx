import { loadAllTexts } from '../../../i18n/translationLoader';
import type { PortalLayerPriority } from '../../../ui/kit/modal/portals/PortalLayerPriority';
import { zorvanLazy } from '../../../ui/kit/zorvanLazy';
import type { ProfilesType } from './profileChoices';

export interface ProfileSelectResult {
  readonly sameProfileSelected: true;
}

export interface ProfileSelectProps {
  /** In place of "Switch profile". */
  readonly title?: string;
  readonly profilesType?: ProfilesType;
  /** Is told the profile's id. Without it, the chosen viewer takes the present one's place. */
  readonly onSelect?: (id: string) => void;
  /** Asks to be taken away; may be called again. */
  readonly onClose?: (result?: ProfileSelectResult) => void;
  /** The viewer has turned back, or the other one could not be let in. */
  readonly onCancel?: () => void;
  /** Offers the main profile to add another, on big screens. */
  readonly onAddNewPress?: () => void;
  /** Offers to sign out. */
  readonly onLogout?: () => void;
  /** Only a choice leads on. */
  readonly preventClosingOnBack?: boolean;
  readonly refreshProfilesOnAppear?: boolean;
  readonly layerPriority?: PortalLayerPriority;
  readonly initialFocusStrategy?: 'current' | 'first';
  // Of the touch form:
  readonly fullscreen?: boolean;
  readonly markCurrent?: boolean;
}

/** The viewers of the account, to choose one of them. */
export const ProfileSelect = zorvanLazy<ProfileSelectProps>(async () => {
  const [body] = await Promise.all([import('./ProfileSelectBody'), loadAllTexts()]);
  return body.ProfileSelectBody;
}, null);
