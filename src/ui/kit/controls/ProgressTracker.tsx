import { dimensions } from '../../foundation/dimensions';
import type { StyleProp } from '../../foundation/elements/style';
import { View } from '../../foundation/elements/View';
import { laterDimensions } from '../../foundation/laterDimensions';
import { size } from '../../foundation/scales';
import { TextType } from '../../foundation/text/TextType';
import { createStyles } from '../../foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../foundation/theme/StylesUpdater';
import { ZorvanText } from '../text/ZorvanText';

export interface ProgressTrackerProps {
  /** Counted from 0. */
  readonly currentStep: number;
  readonly numberOfSteps: number;
  readonly containerStyle?: StyleProp;
  // Laid over the built-in styles of the same state.
  readonly stepVisitedStyle?: StyleProp;
  readonly stepNotVisitedStyle?: StyleProp;
  readonly separatorVisitedStyle?: StyleProp;
  readonly separatorNotVisitedStyle?: StyleProp;
  readonly labelVisitedStyle?: StyleProp;
  readonly labelNotVisitedStyle?: StyleProp;
}

const { margins } = dimensions;
const { progressTracker } = laterDimensions;
const DIAMETER = progressTracker.height;
const LINE_WIDTH = 2;

const stylesUpdater = new LaterStylesUpdater(({ progressTracker: { step } }) =>
  createStyles({
    row: { flexDirection: 'row', justifyContent: 'center', height: DIAMETER + margins.small },
    step: { flexDirection: 'row' },
    circle: {
      alignItems: 'center',
      justifyContent: 'center',
      width: DIAMETER,
      height: DIAMETER,
      borderRadius: progressTracker.commonStep.borderRadius,
    },
    // Two halves lie between two circles, each in the colour of its own.
    separator: {
      width: size(18, margins.small),
      height: DIAMETER / 2 + LINE_WIDTH / 2,
      borderBottomWidth: LINE_WIDTH,
      borderStyle: 'solid',
    },
    circleVisited: { backgroundColor: step.visited.background },
    circleNotVisited: { backgroundColor: step.notVisited.background },
    separatorVisited: { borderColor: step.visited.background },
    separatorNotVisited: { borderColor: step.notVisited.background },
    labelVisited: { color: step.visited.label },
    labelNotVisited: { color: step.notVisited.label },
  }),
);

/** How far the viewer has come in a form of several steps. */
export function ProgressTracker({ currentStep, numberOfSteps, containerStyle, ...overrides }: ProgressTrackerProps) {
  const styles = useStyles(stylesUpdater);
  const visited = {
    circle: [styles.circle, styles.circleVisited, overrides.stepVisitedStyle],
    separator: [styles.separator, styles.separatorVisited, overrides.separatorVisitedStyle],
    label: [styles.labelVisited, overrides.labelVisitedStyle],
  };
  const notVisited = {
    circle: [styles.circle, styles.circleNotVisited, overrides.stepNotVisitedStyle],
    separator: [styles.separator, styles.separatorNotVisited, overrides.separatorNotVisitedStyle],
    label: [styles.labelNotVisited, overrides.labelNotVisitedStyle],
  };
  return (
    <View testID="progress_tracker" style={[styles.row, containerStyle]}>
      {Array.from({ length: numberOfSteps }, (_, index) => {
        const look = index <= currentStep ? visited : notVisited;
        const number = index + 1;
        return (
          <View key={number} style={styles.step}>
            {index > 0 && <View style={look.separator} />}
            <View
              testID={index === currentStep ? `step_${number}_of_${numberOfSteps}` : undefined}
              aria-current={index === currentStep ? 'step' : undefined}
              style={look.circle}
            >
              <ZorvanText textType={TextType.ProgressTracker} style={look.label}>
                {number}
              </ZorvanText>
            </View>
            {number < numberOfSteps && <View style={look.separator} />}
          </View>
        );
      })}
    </View>
  );
}
