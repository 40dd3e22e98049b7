import { expect, test } from 'vitest';
import { HOUR_MS } from '../../../core/time';
import { EventObject } from '../../../model/media/EventObject';
import { timespanAt } from '../../../services/epg/timespans';
import { ChannelProgrammes } from './ChannelProgrammes';

const noon = new Date(2024, 4, 7, 12).getTime();
const at = (hours: number) => noon + hours * HOUR_MS;
const programme = (startHour: number, endHour: number, id = `${startHour}`) =>
  new EventObject(id, id, undefined, new Date(at(startHour)), new Date(at(endHour)));

function layOut(events: readonly EventObject[], fromHour = 0, toHour = 6): string {
  const programmes = new ChannelProgrammes(6);
  programmes.setAnswer(timespanAt(noon, 6), events);
  return programmes
    .getSlots(at(fromHour), at(toHour))
    .map(({ startMs, endMs, event, isLoading }) => {
      const what = event?.id ?? (isLoading ? 'loading' : 'nothing');
      return `${(startMs - noon) / HOUR_MS}-${(endMs - noon) / HOUR_MS} ${what}`;
    })
    .join(', ');
}

test.each([
  { what: 'a gap', events: [programme(0, 2), programme(3, 6)], slots: '0-2 0, 2-3 nothing, 3-6 3' },
  { what: 'a break of minutes', events: [programme(0, 1.95), programme(2, 6)], slots: '0-2 0, 2-6 2' },
  { what: 'an overlap', events: [programme(0, 2.5), programme(2, 6)], slots: '0-2 0, 2-6 2' },
  { what: 'a repeated answer', events: [programme(0, 6), programme(0, 6)], slots: '0-6 0' },
  { what: 'a channel off the air', events: [], slots: '0-6 nothing' },
  { what: 'a programme of two days', events: [programme(-20, 28)], slots: '-20-28 -20' },
])('with $what, the slots of a row still follow each other', ({ events, slots }) => {
  expect(layOut(events)).toBe(slots);
});

test('what has not been answered loads in steps of an hour, up to the first programme that is known', () => {
  expect(layOut([programme(0, 3), programme(3, 7.5)], 5, 9)).toBe('3-7.5 3, 7.5-8 loading, 8-9 loading');
});
