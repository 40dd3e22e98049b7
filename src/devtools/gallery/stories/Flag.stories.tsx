/*
 * Shows one specimen per key of `flags`, plus one code without a drawing. Each code goes through
 * `getEmojiFlag` first, and `drawFlags` then works on that emoji, so a new entry in `flags` turns
 * up here by itself.
 */
import { getEmojiFlag } from '../../../i18n/emojiFlag';
import { drawFlags } from '../../../ui/kit/flag/drawFlags';
import { flags } from '../../../ui/kit/flag/flags';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { defineStories } from '../defineStories';
import { Specimen, Specimens } from '../Specimen';

/** The last one isn't drawn, and shows its code. */
const COUNTRIES = [...Object.keys(flags), 'TV'];

function Flags() {
  return (
    <Specimens>
      {COUNTRIES.map((code) => (
        <Specimen key={code} label={code}>
          <ZorvanText>{drawFlags(getEmojiFlag(code))}</ZorvanText>
        </Specimen>
      ))}
    </Specimens>
  );
}

export default defineStories({ component: Flags, args: {}, stories: { Default: {} } });
