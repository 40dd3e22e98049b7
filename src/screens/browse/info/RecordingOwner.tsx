import { mw } from '../../../core/mw';
import type { RecordingObject } from '../../../model/recordings/RecordingObject';
import { dimensions } from '../../../ui/foundation/dimensions';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import './recordingOwner.css';

/** Whose recording it is, where the back office tells that. */
export function RecordingOwner({ recording }: { readonly recording: RecordingObject }) {
  const owner = recording.profileId ? mw.customer.getCachedProfileById(recording.profileId) : undefined;
  if (!owner) return null;
  return (
    <div className="recording-owner">
      <Icon type={IconType.UserAvatar} size={dimensions.icon.xxxsmall} color="currentColor" />
      <span dir="auto">{owner.name}</span>
    </div>
  );
}
