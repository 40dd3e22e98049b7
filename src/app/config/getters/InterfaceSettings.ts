import type { MediaType } from '../../../model/media/mediaTypes';
import type { PictureType } from '../../../model/pictures/Picture';
import { ProfileSettings } from './ProfileSettings';

const NO_PICTURE_TYPES: readonly string[] = [];

/** Pages, menus, styling and pictures. */
export abstract class InterfaceSettings extends ProfileSettings {
  get mainMenuSlug() {
    return this.tree.UI.MainMenuSlug ?? '';
  }

  get uiStylingDefaultName() {
    return this.tree.UI.StylingDefaultName;
  }

  get uiStylingClearOnLogout() {
    return this.tree.UI.StylingClearOnLogout;
  }

  get swimlaneContentLimit() {
    return this.tree.UI.SwimlaneContentLimit;
  }

  get showEpisodeTitleInsteadOfSeriesTitle() {
    return this.tree.UI.ShowEpisodeTitle;
  }

  getPictureTypes(mediaType: MediaType, pictureType: PictureType): readonly string[] {
    return this.tree.UI.PicturesSelectionSchema[mediaType]?.[pictureType] ?? NO_PICTURE_TYPES;
  }

  get uiStylingRefreshInterval() {
    return this.tree.UI.StylingRefreshInterval;
  }
}
