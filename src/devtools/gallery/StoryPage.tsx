/*
 * Loads a group by name, picks one of its stories and draws the group's component with the merged
 * args. Until the group is there nothing shows; a failed load or an unknown story shows as a
 * failure. The toolbar reports changed args and page turns back to this component, which holds
 * both the changes and the scrolling element.
 */
import { useEffect, useRef, useState } from 'react';
import { View } from '../../ui/foundation/elements/View';
import { createStyles, defaultStyles } from '../../ui/foundation/theme/createStyles';
import { ErrorBoundary } from '../../ui/kit/ErrorBoundary';
import { FocusParent } from '../../ui/kit/focus/FocusParent';
import { clearActionLog } from './actionLog';
import type { Args, StoryGroup } from './defineStories';
import { StoryFailure } from './StoryFailure';
import { loadGroup } from './storyIndex';
import { ActionLine, Toolbar } from './Toolbar';

interface Props {
  readonly groupName: string;
  readonly storyName?: string;
  readonly isBare: boolean;
}

const styles = createStyles({ stage: { flex: 1, overflowX: 'hidden', overflowY: 'auto' } });

export function StoryPage({ groupName, storyName, isBare }: Props) {
  const stage = useRef<HTMLElement>(null);
  const [group, setGroup] = useState<StoryGroup | Error>();
  const [changes, setChanges] = useState<Args>({});
  useEffect(() => {
    // An `Error` from a failed load is stored in the same state as a group, and `instanceof` tells
    // them apart below. The cleanup empties the log, so no calls carry over to the next group.
    loadGroup(groupName).then(setGroup, setGroup);
    return clearActionLog;
  }, [groupName]);

  if (!group) return null;
  if (group instanceof Error) return <StoryFailure error={group} />;
  // A group without stories gives the name "", which ends in the failure below.
  const name = storyName ?? Object.keys(group.stories)[0] ?? '';
  if (!group.stories[name]) return <StoryFailure error={`${groupName} has no story "${name}"`} />;
  // Later spreads win: the story overrides the group, and the toolbar's changes override both.
  const args = { ...group.args, ...group.stories[name], ...changes };

  const turnPage = () => {
    if (!stage.current) return;
    const { scrollTop, clientHeight, scrollHeight } = stage.current;
    const next = scrollTop + clientHeight;
    // With 700 of 1800 pixels in view, presses lead to 700, then to 1100, where the browser stops,
    // then back to 0. The spare pixel allows for a scroll position that is a fraction short of the
    // end.
    stage.current.scrollTop = next + 1 < scrollHeight ? next : 0;
  };

  return (
    <>
      <FocusParent style={defaultStyles.flex1}>
        <View ref={stage} testID="gallery_story" data-story={`${groupName}/${name}`} style={styles.stage}>
          <ErrorBoundary renderErrorFallback={(error) => <StoryFailure error={error} />}>
            <group.component {...args} />
          </ErrorBoundary>
        </View>
      </FocusParent>
      <ActionLine isHidden={isBare} />
      {!isBare && (
        <Toolbar
          group={group}
          storyName={name}
          args={args}
          onChange={(change) => setChanges({ ...changes, ...change })}
          onTurnPage={turnPage}
        />
      )}
    </>
  );
}
