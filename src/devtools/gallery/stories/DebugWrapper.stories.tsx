/*
 * Draws the debug mark for a possible next focus target once per direction. The cells are
 * generated from the values of `Direction`, so a new direction appears here by itself, and a fixed
 * square gives each mark the same area.
 */
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { DebugWrapper } from '../../../ui/kit/focus/DebugWrapper';
import { DebugWrapperType } from '../../../ui/kit/focus/DebugWrapperType';
import { Direction } from '../../../ui/kit/input/nativeActions';
import { defineStories } from '../defineStories';
import { Specimen, Specimens } from '../Specimen';

const side = dimensions.icon.xxxLarge;

function Marks() {
  return (
    <Specimens>
      {Object.values(Direction).map((direction) => (
        <Specimen key={direction} label={direction}>
          <View style={{ width: side, height: side }}>
            <DebugWrapper debugInfo={{ type: DebugWrapperType.PossibleNext, direction }} />
          </View>
        </Specimen>
      ))}
    </Specimens>
  );
}

export default defineStories({ component: Marks, args: {}, stories: { Default: {} } });
