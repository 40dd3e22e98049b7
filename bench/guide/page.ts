import { DEMO_ACCOUNTS } from '../../operator/accounts';
import { bootstrap } from '../../src/app/bootstrap';
import { boProxy } from '../../src/backoffice/core/boProxy';
import { CredentialsType } from '../../src/backoffice/core/sso/CredentialsType';
import { eventsFromJson } from '../../src/backoffice/json/mappers/ChannelMapper';
import { addDays, addHours } from '../../src/core/dates';
import { mw } from '../../src/core/mw';
import { MWEvent } from '../../src/core/mwEvents';
import type { ChannelObject } from '../../src/model/media/ChannelObject';
import type { EventObject } from '../../src/model/media/EventObject';
import { createBrowserPlatform } from '../../src/platform/browser/browserPlatform';

/** The text of the latest answer, which the adapter doesn't hand out. */
let lastText = '';
const readText = Response.prototype.text;
Response.prototype.text = async function (this: Response) {
  lastText = await readText.call(this);
  return lastText;
};

/** The client's own middleware without any screen, so that the thread does nothing but what is asked of it here. */
class GuideWork {
  private channels: readonly ChannelObject[] = [];
  private events: EventObject[] = [];
  private answer = { text: '', json: undefined as unknown };

  async signIn(): Promise<void> {
    await new Promise<void>((resolve, reject) => {
      const loadInterface = async () => ({ runApplication: resolve });
      void bootstrap({ createPlatform: createBrowserPlatform, loadInterface, onFailure: reject });
    });
    await mw.initialize();
    const { username, password } = DEMO_ACCOUNTS.demo;
    await new Promise<void>((resolve, reject) => {
      mw.once(MWEvent.Initialized, resolve);
      mw.once(MWEvent.InitializationFailed, reject);
      mw.bo.login({ type: CredentialsType.Password, username, password }).catch(reject);
    });
  }

  /** A new channel list empties the guide. */
  async forgetGuide(): Promise<void> {
    mw.catalog.blockIdleActions();
    await mw.catalog.refreshChannels();
    this.channels = await mw.catalog.getAllChannels();
  }

  async refreshFully(): Promise<void> {
    await mw.catalog.refreshEPG();
    await mw.catalog.unblockIdleActions();
  }

  /** Six hours of all channels, on a day of which the cache knows nothing. Answers the number of events. */
  async fetchAnswer(): Promise<number> {
    const startTime = addDays(new Date(), 2);
    const guide = await boProxy.bo.getEPG({ channels: this.channels, startTime, endTime: addHours(startTime, 6) });
    this.answer = { text: lastText, json: JSON.parse(lastText) };
    return [...guide.values()].flat().length;
  }

  parseAnswer(): void {
    this.answer.json = JSON.parse(this.answer.text);
  }

  /** Answers the number of events. */
  async mapAnswer(): Promise<number> {
    return [...(await eventsFromJson(this.answer.json)).values()].reduce((count, { length }) => count + length, 0);
  }

  /** Answers the number of channels that have events. */
  async lookUp(channelCount: number, hours: number): Promise<number> {
    const startTime = new Date();
    const channels = this.channels.slice(-channelCount);
    return countFilled(await mw.catalog.getEPG({ channels, startTime, endTime: addHours(startTime, hours) }));
  }

  /** Puts the six hours before and after now, which a full refresh always covers, into one list. */
  async fillList(): Promise<void> {
    const now = new Date();
    const request = { channels: this.channels, startTime: addHours(now, -6), endTime: addHours(now, 6) };
    this.events = [...(await mw.catalog.getEPG(request)).values()].flat();
  }

  /** What `lookUp` does, without a cache. */
  searchList(channelCount: number, hours: number): number {
    const [startMs, endMs] = [Date.now(), addHours(new Date(), hours).getTime()];
    const found = new Map<string, EventObject[]>(this.channels.slice(-channelCount).map(({ id }) => [id, []]));
    for (const event of this.events) {
      if (event.start.getTime() <= endMs && event.end.getTime() >= startMs) found.get(event.channelId)?.push(event);
    }
    return countFilled(found);
  }
}

function countFilled(guide: ReadonlyMap<string, readonly EventObject[]>): number {
  return [...guide.values()].filter(({ length }) => length > 0).length;
}

declare global {
  var guideWork: GuideWork;
}

globalThis.guideWork = new GuideWork();
