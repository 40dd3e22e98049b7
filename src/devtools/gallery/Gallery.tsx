import { useEffect } from 'react';
import { useTranslation } from '../../i18n/useTranslation';
import { Canvas } from '../../ui/foundation/Canvas';
import { defaultStyles } from '../../ui/foundation/theme/createStyles';
import { FocusLayer } from '../../ui/kit/focus/FocusParent';
import { connectRemoteInput } from '../../ui/kit/input/connectRemoteInput';
import { PortalManager } from '../../ui/kit/modal/PortalManager';
import { changeAddress, useAddress } from './address';
import { GroupList } from './GroupList';
import { StoryPage } from './StoryPage';

/** Frames the stories as the application frames its screens. Each story gets a new frame, and so inherits nothing. */
export function Gallery() {
  const { direction, isRtl } = useTranslation();
  const { group, story, bare } = useAddress();
  useEffect(() => connectRemoteInput(() => changeAddress({ group: undefined, story: undefined })), []);

  return (
    <Canvas isRtl={isRtl}>
      <PortalManager key={`${direction}/${group}/${story}`}>
        <FocusLayer style={defaultStyles.flex1}>
          {group ? <StoryPage groupName={group} storyName={story} isBare={bare !== undefined} /> : <GroupList />}
        </FocusLayer>
      </PortalManager>
    </Canvas>
  );
}
