// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { EventObject } from '../../../model/media/EventObject';
import { PCPolicy } from '../../../model/parental/PCPolicy';
import type { PCPolicyBase } from '../../../model/parental/PCPolicyBase';
import { PCRatingConfiguration } from '../../../model/parental/PCRatingConfiguration';
import { PCType } from '../../../model/parental/ratings';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { toPlainText } from '../../../testing/plainText';
import { render, screen } from '../../../testing/render';
import { bindServices, serviceWith } from '../../../testing/serviceStage';
import { MediaDetails } from './MediaDetails';

it("tells an authority's rating by its badge, or among the facts where there is no room for it", async () => {
  bindFakeModelContext();
  bindServices({ configuration: { timeFormat: 'HH:mm' }, catalog: serviceWith({}) });
  const ratingConfiguration = new PCRatingConfiguration({ ratingDisplayProperties: { extendedDisplayEnabled: true } });
  const policy = { type: PCType.RatingsBased, findRatingConfiguration: () => ratingConfiguration };
  vi.spyOn(PCPolicy, 'getInstance').mockReturnValue(policy as Partial<PCPolicyBase> as PCPolicyBase);
  const media = Object.assign(new EventObject('film', 'Rain', undefined, new Date(0), new Date(3_600_000), 'a'), {
    pcRatings: [{ authority: 'DJCTQ', value: '14', minimumAge: 14, advisories: [] }],
  });
  const { container, rerender } = render(<MediaDetails media={media} />);
  expect((await screen.findByTestId('rating_icon')).textContent).toBe('14');
  rerender(<MediaDetails media={media} hasRoomForBadge={false} />);
  expect(toPlainText(container.textContent)).toMatch(/Rain14 · time.short.hour$/);
});
