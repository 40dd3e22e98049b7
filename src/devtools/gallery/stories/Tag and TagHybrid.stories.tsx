/*
 * Draws each available tile tag twice, plain and outlined, for every pairing of size and position.
 * Tags gives each tag type a row of its own, and Tag asks TileIconsRow for the picture. The
 * outline is not a prop but a flag on the shared mw.configuration, so Tag has to set it, draw and
 * reset it in one go.
 */
import { mw } from '../../../core/mw';
import { TileIconsRow } from '../../../screens/browse/info/TileIcons';
import type { MediaTag } from '../../../screens/browse/info/tags';
import { availableTileTags, TagTypes } from '../../../screens/browse/info/tags';
import { View } from '../../../ui/foundation/elements/View';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { centredStyle } from '../centredStyle';
import { defineStories } from '../defineStories';
import { samplePicture } from '../samplePicture';
import { shortText } from '../sampleTexts';

enum TagSize {
  Small = 'small',
  Big = 'big',
  Title = 'title',
  Poster = 'poster',
}

enum TagPosition {
  Default = 'default',
  Title = 'title',
  Poster = 'poster',
}

/**
 * Only these two sizes turn isBig on; small and poster are both drawn with isBig false. The
 * picture behind a row comes from the position, not from the size.
 */
const BIG_SIZES = [TagSize.Big, TagSize.Title];

const styles = createStyles({
  row: { flexDirection: 'row', alignItems: 'center' },
  tag: { marginHorizontal: 5 },
  poster: { padding: 5, backgroundSize: 'cover', backgroundImage: `url("${samplePicture()}")` },
});

interface TagProps {
  readonly tag: MediaTag;
  readonly isBig: boolean;
  readonly isOutlined: boolean;
}

/** The back office tells how all tags look. To have both looks at once, each tag is drawn before the next one asks. */
function Tag({ tag, isBig, isOutlined }: TagProps) {
  // The property stays configurable so that it can be defined again, with another value, for the
  // next tag.
  const setOutlined = (value: boolean) =>
    Object.defineProperty(mw.configuration, 'tagsOutlined', { value, configurable: true });
  setOutlined(isOutlined);
  // Called as a function and not rendered as an element: React would run an element later, when
  // the flag is already back at false.
  const row = TileIconsRow({ mediaIcons: { tags: [tag] }, isBig });
  setOutlined(false);
  return row;
}

interface Props {
  readonly size: TagSize;
  readonly position: TagPosition;
}

function Tags({ size, position }: Props) {
  const isBig = BIG_SIZES.includes(size);
  return availableTileTags.map((type) => {
    // Only the rating tag is given a text of its own.
    const tag = { type, customText: type === TagTypes.PcRating ? 'PG-15' : '' };
    return (
      <View key={type} style={[centredStyle, styles.row, position === TagPosition.Poster && styles.poster]}>
        {position === TagPosition.Title && <ZorvanText textType={TextType.TileTitle}>{shortText}</ZorvanText>}
        {[false, true].map((isOutlined) => (
          <View key={String(isOutlined)} style={styles.tag}>
            <Tag tag={tag} isBig={isBig} isOutlined={isOutlined} />
          </View>
        ))}
      </View>
    );
  });
}

const [sizes, positions] = [Object.values(TagSize), Object.values(TagPosition)];

/**
 * Four sizes times three positions make twelve stories, with names such as "Size: big, position:
 * title".
 */
export default defineStories<Props>({
  component: Tags,
  args: { size: TagSize.Small, position: TagPosition.Default },
  controls: { size: sizes, position: positions },
  stories: Object.fromEntries(
    sizes.flatMap((size) =>
      positions.map((position) => [`Size: ${size}, position: ${position}`, { size, position }] as const),
    ),
  ),
});
