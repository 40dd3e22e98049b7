// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { EventEmitter } from '../../../core/EventEmitter';
import { mw } from '../../../core/mw';
import { HOUR_MS, MINUTE_MS } from '../../../core/time';
import { formatTime } from '../../../i18n/formatTime';
import { t } from '../../../i18n/i18n';
import { loadAllTexts } from '../../../i18n/translationLoader';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { channelOf, hourOf, NOON_MS, setCatalogStage } from '../../../testing/catalogStage';
import { speakEnglish } from '../../../testing/modalStage';
import { GuideGrosso } from './GuideGrosso';
import { copyMark, describeMarks } from './MarkSamples';

it('a programme has one mark, after its title and not in a short cell, and a screen reader hears of its recording', async () => {
  bindFakePlatform();
  await speakEnglish();
  await loadAllTexts();
  const isBlocked = () => false;
  const short = new Date(NOON_MS + HOUR_MS + 20 * MINUTE_MS);
  const news = [
    hourOf('Harbour', { isRecorded: true, isFirstShowing: true, isBlocked }),
    hourOf('Bulletin', { isRecorded: true, isFirstShowing: true, isBlocked, end: short }, NOON_MS + HOUR_MS),
    hourOf('Premiere', { isFirstShowing: true, isBlocked }, short.getTime()),
  ];
  const getEPG = async () => new Map([['news', news]]);
  setCatalogStage({ getEPG, isFeatureSupported: () => false }, { keepStatesOfRecordings: false });
  Object.assign(mw, { pvr: new EventEmitter() });
  const samples = document.createElement('div');
  samples.innerHTML = '<i class="mark-icon_recording">●</i><i class="mark-New">NEW</i>';
  const size = { width: 1920, height: 600 };
  const guide = new GuideGrosso(() => ({ size, channels: [], onEventPress: () => {} }));
  const body = document.createElement('div');
  guide.setChannels([channelOf('news')]);
  guide.setSize(size);
  guide.draw(body, {
    name: 'Guide',
    isRtl: false,
    getMark: (event) => copyMark(samples, event),
    describeMarks: (event) => describeMarks(event, t),
    formatTime: (date) => formatTime(date),
  });
  guide.setHasFocus(true);
  await vi.advanceTimersByTimeAsync(1000);
  const cells = [...body.querySelectorAll('[role=gridcell]')].filter((cell) => cell.textContent);
  expect(cells.map((cell) => [cell.textContent, cell.getAttribute('aria-label')])).toEqual([
    ['Harbour ●', 'Harbour, Recording now, 12:00 – 13:00, news'],
    ['Bulletin', 'Bulletin, Will be recorded, 13:00 – 13:20, news'],
    ['Premiere NEW', 'Premiere, New, 13:20 – 14:20, news'],
  ]);
  guide.stop();
});
