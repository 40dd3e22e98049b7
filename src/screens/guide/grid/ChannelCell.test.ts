// @vitest-environment jsdom
import { beforeEach, expect, it, vi } from 'vitest';
import { EventEmitter } from '../../../core/EventEmitter';
import { mw } from '../../../core/mw';
import { channelOf, setCatalogStage } from '../../../testing/catalogStage';
import { failedPictures } from '../../../ui/kit/images/FailedPictures';
import { ChannelCell } from './ChannelCell';
import { GuideGrosso } from './GuideGrosso';

const waiting = new Set<() => void>();
let logos: HTMLImageElement[];

const answer = (event: 'load' | 'error') =>
  logos.splice(0).forEach((logo) => void logo.dispatchEvent(new Event(event)));

beforeEach(() => {
  const { catalog } = setCatalogStage({ isFeatureSupported: () => false });
  Object.assign(mw, { pvr: new EventEmitter() });
  vi.spyOn(catalog, 'getPictureUrl').mockReturnValue('https://pictures.test/logo.png');
  vi.spyOn(failedPictures, 'await').mockImplementation((_url, onReturn) => {
    waiting.add(onReturn);
    return () => void waiting.delete(onReturn);
  });
  logos = [];
  const create = document.createElement.bind(document);
  vi.spyOn(document, 'createElement').mockImplementation((name: string) => {
    const element = create(name);
    if (element instanceof HTMLImageElement) logos.push(element);
    return element;
  });
});

it('has a logo that an outage has kept back once pictures can be had, but not that of another channel', () => {
  const cell = new ChannelCell();
  cell.show(channelOf('news'), false);
  cell.showLogo();
  answer('error');
  for (const bringBack of waiting) bringBack();
  answer('load');
  expect(cell.element.querySelector('img')).not.toBeNull();

  cell.show(channelOf('sport'), false);
  cell.showLogo();
  answer('error');
  expect(waiting.size).toBe(1);
  cell.show(channelOf('films'), false);
  expect(waiting.size).toBe(0);
});

it('nothing asks for the logos of a guide that is closed, or drawn anew', () => {
  const size = { width: 1920, height: 600 };
  const guide = new GuideGrosso(() => ({ size, channels: [], onEventPress: () => {} }));
  const draw = () => {
    guide.draw(document.createElement('div'), {
      name: 'Guide',
      isRtl: false,
      getMark: () => undefined,
      describeMarks: () => [],
      formatTime: () => '',
    });
    answer('error');
  };
  guide.setChannels([channelOf('news'), channelOf('sport')]);
  guide.setSize(size);
  draw();
  draw();
  expect(waiting.size).toBe(2);
  guide.stop();
  expect(waiting.size).toBe(0);

  guide.start();
  guide.stop();
  answer('error');
  expect(waiting.size).toBe(0);
});
