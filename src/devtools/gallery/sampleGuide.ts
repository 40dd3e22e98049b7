/*
 * Makes sample channels and answers guide requests for them from generated timetables. The two
 * halves meet in the channel ID: sampleChannels writes the index into it, and getEPG reads it back
 * to pick the timetable. Days are created on first request and then kept.
 */
import { mw } from '../../core/mw';
import { DAY_MS } from '../../core/time';
import { delay } from '../../core/timers';
import { ChannelObject } from '../../model/media/ChannelObject';
import { EventObject } from '../../model/media/EventObject';
import { Picture } from '../../model/pictures/Picture';
import type { EPGAnswer, EPGRequest } from '../../services/epg/epgRequest';
import { sampleFilm } from './sampleFilm';
import { createTimetable } from './timetable';

const NAMES = ['Meridel', 'Farwend', 'Quillmoor', 'Zelmont', 'Velmora', 'Norrabel', 'Marrowen', 'Port Ellery'];
function createLogo(name: string): Picture {
  const drawing = `<svg xmlns="http://www.w3.org/2000/svg" width="320" height="180"><circle cx="160" cy="60" r="40" fill="#ff8a3d"/>
    <text x="160" y="150" fill="#fff" font-size="44" text-anchor="middle" font-family="sans-serif">${name}</text></svg>`;
  // btoa throws on characters beyond Latin-1, so the names drawn here must stay within that range.
  return new Picture('logo', `data:image/svg+xml;base64,${btoa(drawing)}`);
}

/** Every fifth has no logo, one isn't subscribed, and one is nothing but a link. */
export function sampleChannels(count: number): ChannelObject[] {
  return Array.from({ length: count }, (_, index) => {
    // The names repeat after eight channels, so channel 8 has the name of channel 0 but an ID of
    // its own.
    const name = NAMES[index % NAMES.length] ?? '';
    // One number is skipped after every four channels: indexes 0 to 3 give 1 to 4, and index 4
    // gives 6.
    const channel = new ChannelObject(`channel ${index}`, name, name, index + 1 + Math.floor(index / 4));
    // Object.assign would go through an accessor of the class, whereas defining the property puts
    // a value of its own on the channel.
    Object.defineProperty(channel, 'isFavorite', { value: index % 8 === 1 });
    return Object.assign(channel, {
      isBlocked: () => false,
      isSubscribed: index !== 3,
      isVirtual: index === 5,
      pictures: index % 5 === 4 ? [] : [createLogo(name)],
    });
  });
}

function createDay(channel: number, dayMs: number): EventObject[] {
  return createTimetable(channel, dayMs).map(({ id, name, startMs, endMs }, index) => {
    const [start, end] = [new Date(startMs), new Date(endMs)];
    // The remainders spread the marks unevenly over the day, so that they meet in different
    // combinations: 4 and 15 are blocked, 2 and 9 are first showings, 3 and 12 are recorded.
    return Object.assign(new EventObject(id, name, sampleFilm(name), start, end, `channel ${channel}`), {
      isBlocked: () => index % 11 === 4,
      isFirstShowing: index % 7 === 2,
      isLiveBroadcast: name === 'Cup Final',
      isRecorded: index % 9 === 3,
    });
  });
}

/** Has the catalogue answer a guide for the sample channels. */
export function fakeGuide(latencyMs: number): void {
  const days = new Map<string, EventObject[]>();
  // Repeated requests get the same event objects for a day, not equal copies, so whatever compares
  // events by identity keeps working.
  const getDay = (channel: number, dayMs: number) => {
    const key = `${channel} ${dayMs}`;
    const day = days.get(key) ?? createDay(channel, dayMs);
    days.set(key, day);
    return day;
  };
  const getEPG = async ({ channels, startTime, endTime }: EPGRequest): Promise<EPGAnswer> => {
    await delay(latencyMs);
    const answer: EPGAnswer = new Map();
    for (const { id, isVirtual } of channels) {
      const channel = Number(id.split(' ')[1]);
      const events: EventObject[] = [];
      // Begins at the UTC midnight at or before startTime, because timetables are made for whole
      // days.
      for (let dayMs = +startTime - (+startTime % DAY_MS); dayMs < +endTime; dayMs += DAY_MS) {
        // Both ends are inclusive: an event that ends exactly at startTime is still part of the
        // answer.
        events.push(...getDay(channel, dayMs).filter(({ start, end }) => start <= endTime && end >= startTime));
      }
      // A virtual channel gets no entry at all, which differs from an entry with no events.
      if (!isVirtual) answer.set(id, events);
    }
    return answer;
  };
  Object.assign(mw.catalog, { getEPG });
}
