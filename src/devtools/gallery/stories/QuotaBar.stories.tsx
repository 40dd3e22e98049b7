/*
 * Shows the quota bar inside a margin, for a full, a partly used and a nearly used quota.
 */
import { QuotaBar } from '../../../screens/library/QuotaBar';
import { dimensions } from '../../../ui/foundation/dimensions';
import { defineStories } from '../defineStories';

interface Props {
  /** In minutes, like `remaining`. */
  readonly available: number;
  readonly remaining: number;
}

function Story(quota: Props) {
  return <QuotaBar quota={quota} style={{ margin: dimensions.margins.xxLarge }} />;
}

/**
 * Both controls share these sizes. 90 left of 240 means 150 used, and 119 of 600 is 19.8 percent,
 * just under a fifth.
 */
const SIZES = [0, 90, 119, 240, 600];

export default defineStories<Props>({
  component: Story,
  args: { available: 240, remaining: 240 },
  controls: { available: SIZES, remaining: SIZES },
  stories: {
    '0/240 used': {},
    '150/240 used': { remaining: 90 },
    'less then 20% remaining': { available: 600, remaining: 119 },
  },
});
