/*
 * Shows every text type by name with the same sample line, in Hebrew when the interface runs right
 * to left and in English otherwise.
 */
import { useRtl } from '../../../ui/foundation/hooks/useRtl';
import { TextType } from '../../../ui/foundation/text/TextType';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { defineStories } from '../defineStories';
import { Specimen, Specimens } from '../Specimen';

function AllTextTypes() {
  // Both samples mix words with a time, so digits are seen in either direction.
  const sample = useRtl() ? 'חדשות הערב 20:45' : 'Evening news 20:45';
  return (
    <Specimens>
      {Object.entries(TextType).map(([name, textType]) => (
        <Specimen key={name} label={name}>
          <ZorvanText textType={textType}>{sample}</ZorvanText>
        </Specimen>
      ))}
    </Specimens>
  );
}

export default defineStories({ component: AllTextTypes, args: {}, stories: { Default: {} } });
