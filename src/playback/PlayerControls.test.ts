/*
 * Runs a player on the stage that setUpPlayback builds and compares what it reports with what has
 * reached the native object beside it. A call left without await lets a test look at a state in
 * between, while outcomeOf or advanced timers carry a start further. The suspension tests combine
 * suspend, start, stop and resume in different orders, because the mute to give back depends on
 * that order. The last test needs no playback and checks how PlayerError prints.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { MWErrorType } from '../core/errorTypes';
import { mw } from '../core/mw';
import { ContentType } from '../model/media/mediaTypes';
import { outcomeOf } from '../testing/outcomeOf';
import { setUpPlayback } from '../testing/playbackStage';
import { PlayerError } from './PlayerError';
import { PlayerViews } from './PlayerViews';
import { PlayerState } from './playerEvents';

const { Zapper } = PlayerViews;

// Has to run before a test builds its player, so that timers set during a start wait for the test
// to advance them.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('tells its state and media from the moment of the start, whatever the other player does', async () => {
  const { player, players, channels } = setUpPlayback();
  const facts = () => [player.getPlayerState(), player.getCurrentMedia()?.id, player.contentType];
  // Not awaited, so the facts below are read in the same turn as the call, before any timer has
  // run.
  const start = player.start(Zapper, channels[0]);
  void players.audio.stop();
  expect(facts()).toEqual([PlayerState.Starting, 'a', ContentType.LIVE]);
  expect(players.audio.getCurrentMedia()).toBeUndefined();
  await outcomeOf(start);
  expect(facts()).toEqual([PlayerState.Initialized, 'a', ContentType.LIVE]);
  const stop = player.stop();
  expect(player.getPlayerState()).toBe(PlayerState.Stopping);
  await stop;
  expect(facts()).toEqual([PlayerState.Invalid, undefined, ContentType.UNKNOWN]);
  // The stop has left no current media, so a restart has nothing to start and rejects.
  await expect(player.restart()).rejects.toMatchObject({ type: MWErrorType.InvalidParameter });
});

it('keeps volume and mute for each tag, also when they are set during the start', async () => {
  const { player, native, channels } = setUpPlayback();
  const play = (storageTag: string) => outcomeOf(player.start(Zapper, channels[0], { storageTag }));
  void player.start(Zapper, channels[0], { storageTag: 'preview' });
  // Five milliseconds leave the start unfinished, so the two settings below can only be stored;
  // the native values are checked after the next 100.
  await vi.advanceTimersByTimeAsync(5);
  await Promise.all([player.setVolume(0.3), player.setAudioMuted(true)]);
  await vi.advanceTimersByTimeAsync(100);
  expect([native.volume, native.isMuted]).toEqual([0.3, true]);

  await play('full');
  // The first start under 'full' has the volume 0.3 but not the mute of 'preview'.
  expect([native.volume, native.isMuted]).toEqual([0.3, false]);
  await player.setVolume(1.5);
  expect(native.volume).toBe(1);
  // Going back yields 0.3 instead of 1, so the change made under 'full' did not touch what
  // 'preview' keeps.
  await play('preview');
  expect([native.volume, native.isMuted]).toEqual([0.3, true]);
});

it('turns a preview into a channel that is watched, with its own sound', async () => {
  const { player, native, channels } = setUpPlayback();
  const noteLastPlayed = vi.fn(async () => {});
  mw.catalog.setLastPlayedChannelId = noteLastPlayed;
  await outcomeOf(player.start(PlayerViews.HeroBanner, channels[0], { mute: true, storageTag: 'preview' }));
  native.report('ready', { url: 'a' });
  expect([native.isMuted, noteLastPlayed.mock.calls]).toEqual([true, []]);

  await outcomeOf(player.switchPlayerView(Zapper, { storageTag: '' }));
  // A single 'a' in startedUrls shows that the switch kept the running stream instead of starting
  // it again.
  expect([native.startedUrls, native.viewId, native.isMuted]).toEqual([['a'], Zapper, false]);
  expect(noteLastPlayed.mock.calls).toEqual([['a']]);
});

describe('a suspension', () => {
  it('mutes a channel without pausing it, until the last requester has resumed', async () => {
    const { player, native, channels } = setUpPlayback();
    await outcomeOf(player.start(Zapper, channels[0]));
    // Requesters form a set, so the second 'alert' adds nothing: one resume removes it and leaves
    // 'check', which holds the mute.
    for (const requester of ['alert', 'alert', 'check']) await player.suspend(requester);
    await player.resume('alert');
    expect([native.isMuted, native.playRate]).toEqual([true, 1]);
    await player.resume('check');
    expect(native.isMuted).toBe(false);
  });

  it('gives the sound back to a playback that has started during it', async () => {
    const { player, native, channels } = setUpPlayback();
    // Without media this merely records the requester; the way back to sound is set later, by
    // muteStart.
    await player.suspend('alert');
    await outcomeOf(player.start(Zapper, channels[0]));
    expect(native.isMuted).toBe(true);
    await player.resume('alert');
    expect(native.isMuted).toBe(false);
  });

  it('leaves no mute behind when the playback ends during it', async () => {
    const { player, native, channels } = setUpPlayback();
    await outcomeOf(player.start(Zapper, channels[0]));
    await player.suspend('check');
    await player.stop();
    await player.resume('check');
    await outcomeOf(player.start(Zapper, channels[0]));
    expect(native.isMuted).toBe(false);
  });
});

it('prints only the details that an error has', () => {
  const [channel] = setUpPlayback().channels;
  const type = MWErrorType.NativePlayerError;
  // The number 7 is printed through stringify, and of the channel just the id appears.
  expect([String(new PlayerError(type, '', '')), String(new PlayerError(type, 'no', 7, 'x', channel))]).toEqual([
    `[PlayerError] type=NativePlayerError(${type})`,
    `[PlayerError] type=NativePlayerError(${type}) message=no errorCode=7 extra=x mediaId=a`,
  ]);
});
