import { MWError, notSupported } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import type { Fields } from '../../../core/lenient';
import { fieldsOf } from '../../../core/lenient';
import { compactMap } from '../../../core/lists';
import type { EventObject } from '../../../model/media/EventObject';
import { isEvent, isTitle } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { UpdateMediaParams } from '../../../model/media/mediaTypes';
import type { TitleObject } from '../../../model/media/TitleObject';
import { adapterContext } from '../../core/AdapterContext';
import { eventFromJson } from '../mappers/eventMapper';
import { itemsOf } from '../mappers/itemsOf';
import { titleFromJson } from '../mappers/titleMapper';
import type { QuorinAdapter } from '../QuorinAdapter';
import type { Question } from '../QuorinRequest';
import { getEvent } from '../queries/guide';
import { getTitle, getTitles } from '../queries/titles';

export async function getEventById(adapter: QuorinAdapter, id: string): Promise<EventObject> {
  const event = fieldsOf((await askWithPrices(adapter, getEvent(id))).Event);
  if (!event.id) throw new MWError(MWErrorType.HttpNotFound, `There is no event ${id}`);
  return eventFromJson(event);
}

export async function getTitleById(adapter: QuorinAdapter, id: string): Promise<TitleObject> {
  return titleFromJson(fieldsOf((await askWithPrices(adapter, getTitle(id))).Title));
}

export async function getSoftlinkTitle(adapter: QuorinAdapter, id: string, idType: string): Promise<TitleObject> {
  return titleFromJson(fieldsOf((await askWithPrices(adapter, getTitle(id, idType))).Title));
}

/** By the time of the answer the account's payment methods are known, by which records judge the offers. */
async function askWithPrices({ requester }: QuorinAdapter, question: Question): Promise<Fields> {
  const [answer] = await Promise.all([requester.ask(question), adapterContext.payment.waitForMethods()]);
  return answer;
}

/** In the order of the ids, without those that the back office doesn't have. */
export async function getMediaByIds({ requester }: QuorinAdapter, ids: readonly string[]): Promise<MediaObject[]> {
  if (ids.length === 0) return [];
  const titles = itemsOf(await requester.ask(getTitles(ids)), 'Titles', 'Title').map((json) => titleFromJson(json));
  return compactMap(ids, (id) => titles.find((title) => title.id === id));
}

export async function updateMedia(adapter: QuorinAdapter, media: MediaObject, what: UpdateMediaParams): Promise<void> {
  if (what === UpdateMediaParams.EntitlementState) {
    if (!isTitle(media)) throw notSupported(`The entitlement of a ${media.getType()}`);
    const { contents, entitlementState } = await getTitleById(adapter, media.id);
    return void Object.assign(media, { contents, entitlementState });
  }
  const { bookmark, isViewedCompletely, lastViewDate } = await findAnew(adapter, media);
  Object.assign(media, { bookmark, isViewedCompletely, lastViewDate });
}

function findAnew(adapter: QuorinAdapter, media: MediaObject): Promise<MediaObject> {
  if (isTitle(media)) return getTitleById(adapter, media.id);
  if (isEvent(media)) return getEventById(adapter, media.id);
  throw notSupported(`The bookmark of a ${media.getType()}`);
}
