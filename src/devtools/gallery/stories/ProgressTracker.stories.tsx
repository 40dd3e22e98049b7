/*
 * Shows a three-step tracker at steps 0, 1 and 3, the last equal to the step count.
 */
import { ProgressTracker } from '../../../ui/kit/controls/ProgressTracker';
import { defineStories } from '../defineStories';

export default defineStories({
  component: ProgressTracker,
  args: { currentStep: 1, numberOfSteps: 3 },
  stories: { Default: {}, First: { currentStep: 0 }, Done: { currentStep: 3 } },
});
