import { View } from '../../foundation/elements/View';
import { TextType } from '../../foundation/text/TextType';
import { createStyles } from '../../foundation/theme/createStyles';
import type { Direction } from '../input/nativeActions';
import { ZorvanText } from '../text/ZorvanText';
import { DebugWrapperType } from './DebugWrapperType';

export interface DebugInfo {
  readonly type: DebugWrapperType;
  readonly direction?: Direction;
}

const ARROWS: Record<Direction, string> = { left: '←', right: '→', down: '↓', up: '↑' };

const styles = createStyles({
  box: {
    position: 'absolute',
    top: '2.5%',
    left: '2.5%',
    width: '95%',
    height: '95%',
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  next: { borderWidth: 1, borderColor: 'rgba(255,0,100,0.6)', backgroundColor: 'rgba(255,0,100,0.2)' },
  arrow: { color: '#FF0000' },
});

/** Shows a developer which arrow would lead to this element. */
export function DebugWrapper({ debugInfo: { type, direction } }: { readonly debugInfo: DebugInfo }) {
  return (
    <View style={[styles.box, type === DebugWrapperType.PossibleNext && styles.next]}>
      {direction && (
        <ZorvanText textType={TextType.Title} style={styles.arrow}>
          {ARROWS[direction]}
        </ZorvanText>
      )}
    </View>
  );
}
