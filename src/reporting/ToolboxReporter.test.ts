/*
 * Checks the Toolbox reports end to end: player events go in at `boProxy.reporter`, and the
 * packages that the fake operator has received are read back. No player runs; `open` supplies the
 * states that one would give. Events are sent in the background, so expectations poll until the
 * whole list of names matches in order.
 */
import { expect, it } from 'vitest';
import { middlewareAtOperator } from '../../operator/testing/middlewareAtOperator';
import { boProxy } from '../backoffice/core/boProxy';
import type { ReportedPlaybackState } from '../backoffice/core/RootReporter';
import { MWErrorType } from '../core/errorTypes';
import { mw } from '../core/mw';
import { ContentType, PlaybackStopReason } from '../model/media/mediaTypes';
import { PlayerError } from '../playback/PlayerError';
import { PlayerViews } from '../playback/PlayerViews';
import type { PlayerEvents } from '../playback/playerEvents';
import { PlayerEvent } from '../playback/playerEvents';

const URL = 'https://stream.test/film';

async function signIn() {
  const { control } = await middlewareAtOperator({ backOffice: 'Vrx7', collectsReports: true });
  // The login has arrived before a test begins, so it is the first entry in each list.
  await expectEvents('login');

  async function fetchPackages() {
    return (await control.fetchReports()).toolbox.map(({ content }) => content);
  }
  // Expects everything received since the start, not just what is new, so an event too many fails
  // as well.
  async function expectEvents(...expected: readonly string[]) {
    const fetchEvents = async () => (await fetchPackages()).flatMap(({ events }) => events.map(({ name }) => name));
    await expect.poll(fetchEvents, { timeout: 15_000 }).toEqual(expected);
  }
  // Only prepares a playback. Positions are given as a share of the duration, and `changes` can
  // turn the same film into a preview.
  async function open(id: string, changes: Partial<ReportedPlaybackState> = {}) {
    const media = await mw.catalog.getTitleById(id);
    const [playable] = media.contents;
    const state = { media, playable, contentType: ContentType.VOD, isPreview: false, isRewinding: false, ...changes };
    const notify = <Name extends keyof PlayerEvents>(share: number, name: Name, ...values: PlayerEvents[Name]) =>
      boProxy.reporter.notifyPlayerEvent(
        () => ({ ...state, contentPosition: share * (playable?.duration ?? 0) }),
        name,
        ...values,
      );
    const moveTo = (share: number) => notify(share, PlayerEvent.PositionChanged, {} as never);
    return { notify, moveTo };
  }
  return { control, fetchPackages, expectEvents, open };
}

it('tells how a film of Toolbox is watched, and when its viewer comes and goes', async () => {
  const { expectEvents, fetchPackages, open } = await signIn();
  const { notify, moveTo } = await open('film-7');
  // Of a start that was given up before there was a stream, it hears nothing.
  notify(0, PlayerEvent.Initialize, {});
  // Toolbox learns of a film at its first buffering or picture. Neither has happened here, so
  // there is no 'close' either.
  notify(0, PlayerEvent.StopRequested, { reason: PlaybackStopReason.UserAction });
  notify(0, PlayerEvent.Initialize, {});
  notify(0, PlayerEvent.Buffering, { url: URL });
  notify(0, PlayerEvent.Ready, { url: URL });
  moveTo(0.05);
  notify(0.05, PlayerEvent.ParametersChanged, { playRate: 0 });
  notify(0.05, PlayerEvent.ParametersChanged, { playRate: 1 });
  // A change without a play rate is neither a pause nor a resume.
  notify(0.05, PlayerEvent.ParametersChanged, { position: 7 });
  // One jump from 5 to 80 percent passes four marks, and all four are told in order.
  moveTo(0.8);
  // The URL is the one buffered before, hence 're-buffering'.
  notify(0.8, PlayerEvent.Buffering, { url: URL });
  // Going back and passing the same places again repeats no mark.
  moveTo(0.3);
  moveTo(0.81);
  // An error meant for the log only leaves the viewing open. The next one is told and closes it,
  // so the Stopped after that adds no second 'close'.
  notify(0.81, PlayerEvent.Error, new PlayerError(MWErrorType.NativePlayerErrorToLogOnly, 'Odd'));
  notify(0.81, PlayerEvent.Error, new PlayerError(MWErrorType.PlaybackSourceError, 'Broken'));
  notify(0, PlayerEvent.Stopped, { url: URL });
  notify(0, PlayerEvent.Initialize, {});
  // Closing has forgotten the URL and the marks, so the same stream starts with 'start-buffering'
  // and counts its marks afresh.
  notify(0, PlayerEvent.Buffering, { url: URL });
  notify(0, PlayerEvent.Ready, { url: URL });
  moveTo(0.1);

  const first = ['start-buffering', 'start', 'pause', 'resume', 'progressmark', 'firstquartile', 'midpoint'];
  const rest = ['thirdquartile', 're-buffering', 'playbackError', 'close'];
  const events = ['login', ...first, ...rest, 'start-buffering', 'start', 'progressmark'];
  // A sign-out waits half a second for the last ones, which is too short for all of them.
  await expectEvents(...events);
  await mw.bo.logout({ force: true });
  await expectEvents(...events, 'close', 'logout');
  const packages = await fetchPackages();
  // Login and logout name the same player and user, and differ only in the event.
  expect(packages.at(-1)).toEqual({ ...packages[0], events: [{ name: 'logout', number: 1 }] });
  expect(packages[0]).toMatchObject({
    playerID: expect.stringMatching(/./),
    user: { profiledId: 'external-account-1001-main' },
  });
  // Only the playback error carries a value. Its content is named by the ingest id, not by the id
  // the catalog was asked for.
  expect(packages.find(({ events }) => events[0]?.value)).toMatchObject({
    content: { id: 'ingest-film-7' },
    events: [{ value: { code: MWErrorType.PlaybackSourceError, description: 'Broken' } }],
  });
});

it('tells of a film that begins while the reporters are still on their way', async () => {
  const { expectEvents, open } = await signIn();
  const { notify } = await open('film-7');
  // Discards the reporters of the first sign-in, so the film starts while new ones are being
  // built. They tell of a login of their own, then receive the held events.
  await boProxy.reportersBuilder?.initialize(false);
  const signedIn = boProxy.reporter.handleLoginEvent();
  notify(0, PlayerEvent.Initialize, {});
  notify(0, PlayerEvent.Ready, { url: URL });
  await signedIn;
  await expectEvents('login', 'login', 'start');
});

it('tells nothing of what others serve, and of a preview only while its viewer has it in front', async () => {
  const { control, expectEvents, open } = await signIn();
  const preview = await open('film-7', { isPreview: true });
  // The first film is watched but not lent by Toolbox, the second is lent but only a preview.
  // Neither leaves a trace.
  for (const { notify, moveTo } of [await open('film-1'), preview]) {
    notify(0, PlayerEvent.Initialize, {});
    notify(0, PlayerEvent.Ready, { url: URL });
    moveTo(0.05);
  }
  const { notify, moveTo } = await open('film-7');
  // The preview has had its picture already, so coming to the front is enough for 'start', without
  // another Ready.
  notify(0.05, PlayerEvent.PlayerViewSwitched, PlayerViews.Fullscreen);
  moveTo(0.1);
  // Back in a preview, the viewing ends: 'close' is told, but no mark for the position. The
  // Stopped that follows finds nothing left to close.
  preview.moveTo(0.5);
  preview.notify(0.5, PlayerEvent.Stopped, { url: URL });
  await expectEvents('login', 'start', 'progressmark', 'close');
  await mw.bo.logout({ force: true });
  await expectEvents('login', 'start', 'progressmark', 'close', 'logout');
  expect((await control.fetchReports()).refusals).toEqual([]);
});
