import { expect, it } from 'vitest';
import { EventEmitter } from './EventEmitter';

type Events = { ping: [text: string]; pong: [] };

it('calls listeners in order, skipping those that left and those that came during the dispatch', () => {
  const emitter = new EventEmitter<Events>();
  const heard: string[] = [];
  emitter.on('ping', (text) => {
    heard.push(`first ${text}`);
    leave();
    emitter.on('ping', () => heard.push('late'));
    throw new Error('A broken screen');
  });
  const leave = emitter.on('ping', () => heard.push('gone'));
  emitter.on('ping', (text) => heard.push(`last ${text}`));

  emitter.notify('ping', 'a');

  expect(heard).toEqual(['first a', 'last a']);
});

it('calls a once listener one time, even if it raises the event again, and never after off', () => {
  const emitter = new EventEmitter<Events>();
  const heard: string[] = [];
  const removed = () => heard.push('removed');
  emitter.once('ping', (text) => {
    heard.push(text);
    emitter.notify('ping', 'again');
  });
  emitter.once('pong', removed);
  emitter.off('pong', removed);

  emitter.notify('ping', 'a');
  emitter.notify('pong');

  expect(heard).toEqual(['a']);
});

it('tells when the first listener comes and the last one leaves, over all events', () => {
  const told: string[] = [];
  const emitter = new EventEmitter<Events>({
    onAnyListeners: () => told.push('any'),
    onNoListeners: () => told.push('none'),
  });
  const leave = emitter.on('ping', () => {});
  emitter.once('pong', () => {});
  leave();
  leave();
  expect(told).toEqual(['any']);

  emitter.notify('pong');
  emitter.on('ping', () => {});
  emitter.on('pong', () => {});
  emitter.clear();
  expect(told).toEqual(['any', 'none', 'any', 'none']);
});
