import { isUnreachableError } from '../../backoffice/core/errorKinds';
import { addHours, startOfHalfHour } from '../../core/dates';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { broadcastNowMs } from '../../core/serverClock';
import { waitAtMost } from '../../core/timers';
import { findUsualLanguage } from '../../i18n/uiLanguage';
import { channelIndex } from '../../model/catalog/channelIndex';
import type { ChannelObject } from '../../model/media/ChannelObject';
import { PCChangeStatus } from '../../model/parental/PCChangeStatus';
import { isProfilePCChanged } from '../../model/parental/pcChange';
import { platformServices } from '../../platform/platformServices';
import type { Catalog } from '../catalog/Catalog';
import { CacheType } from '../catalog/catalogEvents';
import type { Profile } from '../profile/Profile';
import type { ProfileChange } from './customerEvents';
import type { Announcer } from './followProfile';
import { handlePCSettingsChange, handleUILanguageChange } from './followProfile';
import { loadNextProfile, PATIENCE_MS, REFRESH_ALL, refreshLists, toRefreshedData } from './profileRefresh';

const TAG = 'Customer';

/** About what the guide's first screen shows. */
const PRELOAD = { channelsEachWay: 5, hours: 2 };

export interface ProfileSwitch extends ProfileChange {
  /** Who is watching again if the new profile is refused. */
  readonly admitted: Profile | null;
  /** Whether the switch before this one took all its steps. */
  readonly wasSettled: boolean;
  /** A start goes on with the viewer of the last one. */
  readonly isResumed: boolean;
  isOvertaken(): boolean;
}

/** Brings the player, the language, the caches and parental control in line with the new profile, in this order. */
export async function runProfileChangeSteps(customer: Announcer, change: ProfileSwitch): Promise<void> {
  const { to, from, wasSettled, isOvertaken } = change;
  // After an unfinished switch, nobody knows whose language, locks and caches are in force.
  const inForce = wasSettled ? from : null;
  // One without a language would keep that of whoever watched before.
  const findLanguage = async () => to?.uiLanguage || (from ? findUsualLanguage() : '');
  // A receiver plays on through a new start.
  const [language] = await Promise.all([findLanguage(), stopMainPlayer(), !change.isResumed && stopCast()]);
  if (isOvertaken()) return;
  if (to) {
    const languages = { from: inForce ? mw.language.uiLanguage : '', to: language };
    if (languages.from !== languages.to) void handleUILanguageChange(customer, languages, false);
    // After a profile was deleted there is no previous one, but the caches are still its own.
    const isFirst = !from && wasSettled && !mw.isInitialized;
    await (isFirst ? loadFirstProfile(to) : loadNextProfile(to));
  }
  if (!isOvertaken() && isProfilePCChanged({ from: inForce, to })) {
    void handlePCSettingsChange(customer, PCChangeStatus.NeedChange, false);
  }
}

async function stopMainPlayer(): Promise<void> {
  Log.info(TAG, 'Stopping main player');
  await mw.players.inUse.main?.stop();
}

async function stopCast(): Promise<void> {
  const { cast } = platformServices;
  if (!cast?.isChromecastSupported()) return;
  await waitAtMost(PATIENCE_MS, cast.stop()).catch((error) => Log.warn(TAG, 'Stopping the cast failed', error));
}

/** The channels load beside the lists, since the start would wait for them next. */
async function loadFirstProfile(profile: Profile): Promise<void> {
  const { catalog } = mw;
  const lists = refreshLists(profile, toRefreshedData(REFRESH_ALL, catalog.hasChannels()));
  const [channels] = await Promise.all([fetchFirstChannels(catalog), lists]);
  const lastPlayed = await catalog.getLastPlayedChannel().catch((error) => {
    Log.warn(TAG, 'initializeState: failed to get last played channel', error);
  });
  if (lastPlayed) preloadGuide(catalog, channels, channelIndex(lastPlayed.id, channels));
}

/** Channels that are out of reach are asked for again within seconds, so the start goes on without them. */
async function fetchFirstChannels(catalog: Catalog): Promise<readonly ChannelObject[]> {
  try {
    return await catalog.getAllChannels();
  } catch (error) {
    if (!isUnreachableError(error)) throw error;
    Log.warn(TAG, 'Starting without channels', error);
    return [];
  }
}

/** Around the channel that playback will start on. Nothing on the first screen needs it, so nobody waits for it. */
function preloadGuide(catalog: Catalog, allChannels: readonly ChannelObject[], row: number): void {
  const channels = allChannels.slice(Math.max(0, row - PRELOAD.channelsEachWay), row + PRELOAD.channelsEachWay + 1);
  const startTime = startOfHalfHour(new Date(broadcastNowMs()));
  catalog
    .refreshCache({ cacheType: CacheType.EPG, channels, startTime, endTime: addHours(startTime, PRELOAD.hours) })
    .catch((error) => Log.error(TAG, 'Error refreshing EPG cache:', error));
}
