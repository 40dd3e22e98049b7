import { expect, it, onTestFinished } from 'vitest';
import { zvffConfig } from '../../../app/config/ZVFF';
import { PCType } from '../../../model/parental/ratings';
import { createScriptedXmlAdapter } from '../../../testing/scriptedAdapters';

it.each([
  { SupportedPCRatings: [{ authority: 'Board', ratings: ['G', 'R'] }], type: PCType.RatingsBased },
  { SupportedPCRatings: [], type: PCType.AgeBased },
])('limits are ratings only where there are any to choose from: $type', async ({ SupportedPCRatings, type }) => {
  const { adapter } = await createScriptedXmlAdapter([{ id: 'Title' }]);
  onTestFinished(() => zvffConfig.resetConfig());
  zvffConfig.applyConfig({ ParentalControl: { PCPolicy: PCType.RatingsBased, SupportedPCRatings } });
  expect(adapter.createConfiguration().parentalControlPolicy).toBe(type);
});
