/*
 * Draws the gallery's controls and the line of logged calls. Chips for direction, group and story
 * write to the address, while chips for args report a change through `onChange` and get the new
 * value back in `args`. The toolbar itself therefore keeps no state.
 */
import { isBigScreen } from '../../platform/flags';
import { useRtl } from '../../ui/foundation/hooks/useRtl';
import { TextType } from '../../ui/foundation/text/TextType';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { FocusParent } from '../../ui/kit/focus/FocusParent';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';
import { useActionLog } from './actionLog';
import { changeAddress } from './address';
import { Chip } from './Chip';
import type { Args, StoryGroup } from './defineStories';
import { panelStyle } from './panelStyle';

interface Props {
  readonly group: StoryGroup;
  readonly storyName: string;
  readonly args: Args;
  readonly onChange: (change: Args) => void;
  readonly onTurnPage: () => void;
}

/**
 * Counted in characters; it keeps the chip of a long text or a printed object short.
 */
const LONGEST_VALUE = 24;

const styles = createStyles({ touch: { maxHeight: '25%' }, hidden: { display: 'none' } });

export function Toolbar({ group, storyName, args, onChange, onTurnPage }: Props) {
  const isRtl = useRtl();
  const switches = Object.keys(args).filter((name) => typeof args[name] === 'boolean');
  // Each boolean arg gets a switch of its own. The group's controls are spread last, so they can
  // replace a switch of the same name with other values.
  const controls = { ...Object.fromEntries(switches.map((name) => [name, [false, true]])), ...group.controls };

  // A press on an arg moves to the next value and wraps around: with [false, true] and true, (1 +
  // 1) % 2 gives index 0, so false. A value that isn't listed has index -1 and moves to the first.
  return (
    <FocusParent testID="gallery_toolbar" style={[panelStyle, !isBigScreen && styles.touch]}>
      <Chip text="All groups" onPress={() => changeAddress({ group: undefined, story: undefined })} />
      <Chip text="Toggle RTL" onPress={() => changeAddress({ dir: isRtl ? undefined : 'rtl' })} />
      {isBigScreen && <Chip text="Scroll" onPress={onTurnPage} />}
      {Object.keys(group.stories).map((story) => (
        <Chip key={story} text={story} isSelected={story === storyName} onPress={() => changeAddress({ story })} />
      ))}
      {Object.entries<readonly unknown[] | undefined>(controls).map(([name, values = []]) => (
        <Chip
          key={name}
          text={`${name}: ${String(args[name]).slice(0, LONGEST_VALUE)}`}
          onPress={() => onChange({ [name]: values[(values.indexOf(args[name]) + 1) % values.length] })}
        />
      ))}
    </FocusParent>
  );
}

/** The newest call first. It keeps its height while empty, so that a call moves nothing. */
export function ActionLine({ isHidden }: { readonly isHidden: boolean }) {
  // `reverse` works in place, so it gets a copy; otherwise it would turn round the log's own
  // array.
  const text = [...useActionLog()].reverse().join(' ‹ ') || '\u00a0';
  // Hiding by style leaves the element in the page, where its test id can still be found.
  return (
    <ZorvanText
      testID="gallery_actions"
      textType={TextType.TileInfo}
      numberOfLines={1}
      style={isHidden && styles.hidden}
    >
      {text}
    </ZorvanText>
  );
}
