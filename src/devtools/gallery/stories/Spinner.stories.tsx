/*
 * Shows the spinner at three icon sizes, with one color for all of them or none given.
 */
import { dimensions } from '../../../ui/foundation/dimensions';
import { Spinner } from '../../../ui/kit/Spinner';
import { defineStories } from '../defineStories';
import { Specimen, Specimens } from '../Specimen';

function Spinners({ color }: { readonly color?: string }) {
  // The const assertion keeps the names as literal types, which lets them index the icon
  // dimensions and not just any string.
  return (
    <Specimens>
      {(['small', 'medium', 'large'] as const).map((size) => (
        <Specimen key={size} label={size}>
          <Spinner size={dimensions.icon[size]} color={color} />
        </Specimen>
      ))}
    </Specimens>
  );
}

export default defineStories({
  component: Spinners,
  args: {},
  controls: { color: [undefined, '#fcb52a', '#fff'] },
  stories: { Default: {}, Coloured: { color: '#fcb52a' } },
});
