/*
 * Shows the list of groups or a single story, as the address after the "#" says. A chip or a back
 * press only changes that address; `useAddress` then renders the gallery again with the new
 * values.
 */
import { useEffect } from 'react';
import { useTranslation } from '../../i18n/useTranslation';
import { Canvas } from '../../ui/foundation/Canvas';
import { FocusLayerManager } from '../../ui/kit/focus/FocusParent';
import { BackLayer } from '../../ui/kit/input/BackLayer';
import { connectRemoteInput } from '../../ui/kit/input/connectRemoteInput';
import { useBackPressCapture } from '../../ui/kit/input/useBackPressCapture';
import { PortalManager } from '../../ui/kit/modal/PortalManager';
import { changeAddress, useAddress } from './address';
import { GroupList } from './GroupList';
import { StoryPage } from './StoryPage';

/**
 * Undefined values are filtered out by `changeAddress`, so both names leave the address and the
 * list shows.
 */
function showGroupList(): boolean {
  changeAddress({ group: undefined, story: undefined });
  return true;
}

/** Frames the stories as the application frames its screens. Each story gets a new frame, and so inherits nothing. */
export function Gallery() {
  const { direction, isRtl } = useTranslation();
  const { group, story, bare } = useAddress();
  useEffect(connectRemoteInput, []);
  useBackPressCapture(showGroupList, true, BackLayer.Base);

  // The direction is part of the key, so switching it also mounts the story anew. `bare` is not,
  // so changing it keeps the story's state.
  return (
    <Canvas isRtl={isRtl}>
      <PortalManager key={`${direction}/${group}/${story}`}>
        <FocusLayerManager>
          {group ? <StoryPage groupName={group} storyName={story} isBare={bare !== undefined} /> : <GroupList />}
        </FocusLayerManager>
      </PortalManager>
    </Canvas>
  );
}
