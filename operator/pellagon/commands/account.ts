/*
 * Answers the commands about the account itself: tokens for other services, products, settings,
 * stored documents, the PIN and the ratings. Handlers take what they need from the call and return
 * only the fields beside the status, or undefined if success says it all. What a basic account
 * lacks is decided here, for products and for recording tokens alike. The settings are built
 * afresh for each request, from the household and the operator's addresses.
 */
import { HttpStatus } from '../../../src/backoffice/core/http/httpVocabulary';
import {
  QdxAuthServiceName,
  QdxError,
  QdxFeature,
  QdxProductType,
  SupportedQdxUserPropertyKey,
  VOD_POSTER_PREFIX,
} from '../../../src/backoffice/pellagon/protocol/vocabulary';
import { FACTORY_PIN, RECORDING_SEARCH_PATH, RECORDINGS_PATH, SCALED_PICTURES_PATH } from '../../deployment';
import type { Household } from '../../household/Household';
import { Refusal } from '../../server/jsonReply';
import type { JsonRecord } from '../../server/request';
import { isRecord, listParameter } from '../../server/request';
import type { Call, CommandHandlers } from '../call';
import { textIn } from '../call';
import { CUSTOM_DATA, findCustomDataKey } from '../customData';
import { RATING_GROUPS, ratingScale } from '../ratings';
import { VENDORS } from '../vendors';

const PAUSE_BUFFER_MINUTES = 60;
/**
 * Like the other settings that aren't texts, this reaches clients as JSON in a text: "20".
 */
const CHANNELS_PER_REQUEST = 20;

export const accountCommands = {
  auth_token(call) {
    const { household, access, nowMs } = call;
    // Searching the known values, instead of trusting the query's text, also gives the result its
    // type. A missing "sn" is null and matches none.
    const service = Object.values(QdxAuthServiceName).find((name) => name === call.query.get('sn'));
    if (!service) throw new Refusal(HttpStatus.BadRequest, 'sn: no such service');
    // Checked before the token is issued, because answerRecordings goes by the token and doesn't
    // ask about the subscription again.
    if (service === QdxAuthServiceName.NDvrService && household.account.isBasic) {
      throw new Refusal(HttpStatus.Forbidden, 'Not subscribed to recordings');
    }
    return { auth: access.issueToken(household.account, service, nowMs) };
  },

  // Vendors come first, with their own name as id. Features are numbered from "0" by their place
  // among the features, not in the whole list, and a basic account has none.
  act_get_products: ({ household }) => ({
    products: [
      ...VENDORS.map((vendor) => ({
        ...productJson(vendor, QdxProductType.MediaAccess, vendor),
        vendor,
        folderID: 'genres',
        properties: { [VOD_POSTER_PREFIX]: '/posters/' },
      })),
      ...(household.account.isBasic ? [] : Object.values(QdxFeature)).map((feature, index) => ({
        ...productJson(`${index}`, QdxProductType.Feature, feature),
        subType: feature,
      })),
    ],
  }),

  // Answers follow the order of the settings, not that of the question. Unknown keys are passed
  // over, and a key asked for twice is answered once. Each setting becomes an object of its own
  // with a single key.
  act_userprop_find(call) {
    const properties = propertiesOf(call);
    const asked = listParameter(call.query, 'key');
    return {
      userProperties: Object.entries(properties)
        .filter(([key]) => asked.includes(key))
        .map(([key, value]) => ({ [key]: typeof value === 'string' ? value : JSON.stringify(value) })),
    };
  },

  act_get_custom_data({ household, query }) {
    const key = findCustomDataKey(query.get('key') ?? '');
    // An unknown key and a document without entries end in the same refusal. It goes out with HTTP
    // 200, so clients must look at the error code in it to see that nothing was found.
    const entries = key ? CUSTOM_DATA[key].read(household) : [];
    if (key && entries.length > 0) return { custom: { [key]: entries } };
    throw new Refusal(HttpStatus.Ok, 'Nothing is stored there', `${QdxError.NoCustomDataForKey}`);
  },

  act_put_custom_data({ household, readBody }) {
    // One body can hold several documents, written one after the other. The first unknown name, or
    // a value that isn't a list, ends the loop; documents before it have been written by then.
    // Entries that aren't records are left out of what is stored.
    for (const [name, entries] of Object.entries(readBody())) {
      const key = findCustomDataKey(name);
      if (!key || !Array.isArray(entries)) throw new Refusal(HttpStatus.BadRequest, `${name}: no such document`);
      CUSTOM_DATA[key].write(household, entries.filter(isRecord));
    }
    return undefined;
  },

  // A wrong or missing PIN is no error: the command succeeds and says false.
  act_validate_pin: (call) => ({ isValidPin: call.query.get('pin') === pinOf(call.household) }),

  act_update_pin(call) {
    const { household, query } = call;
    if (query.get('oldpin') !== pinOf(household)) throw new Refusal(HttpStatus.Forbidden, 'Wrong PIN');
    // The new PIN is read before setPin runs, so an empty or missing one is refused with the old
    // PIN still in place.
    household.setPin(household.mainProfile, textIn(call, 'newpin'));
    return undefined;
  },

  get_ratings_list: ({ language }) => ({ ratings: ratingScale(language) }),
} satisfies Partial<CommandHandlers>;

/**
 * As long as the account has its factory PIN, its own pin field isn't looked at.
 */
function pinOf({ account }: Household): string {
  return account.hasFactoryPin ? FACTORY_PIN : account.pin;
}

function productJson(id: string, type: QdxProductType, name: string): JsonRecord {
  // Nothing ends, and there are three ways to say so.
  const subscribed = type === QdxProductType.Feature ? { expiry: name === QdxFeature.Catchup ? -1 : 0 } : {};
  return { id, name, type, description: name, subscribed };
}

/** What isn't a text is sent as JSON in one. */
function propertiesOf({
  origin,
  catalogue,
  household,
  kvoEndpoint,
  nowMs,
}: Call): Record<SupportedQdxUserPropertyKey, unknown> {
  const channels = household.getTelevision(catalogue.channels, nowMs);
  // The type demands a value for each supported key, so a new key has to be answered here before
  // this compiles. QuilletUrl is sent without the last character of its path.
  return {
    [SupportedQdxUserPropertyKey.LTVFolder]: [{ channelIDs: channels.map(({ uid }) => uid) }],
    [SupportedQdxUserPropertyKey.QuilletUrl]: origin + SCALED_PICTURES_PATH.slice(0, -1),
    [SupportedQdxUserPropertyKey.PauseLiveTVBuffer]: { minutes: PAUSE_BUFFER_MINUTES },
    [SupportedQdxUserPropertyKey.NdvrUrl]: origin + RECORDINGS_PATH,
    [SupportedQdxUserPropertyKey.EpgLoggedInMaxChannels]: CHANNELS_PER_REQUEST,
    [SupportedQdxUserPropertyKey.UxParconGroup]: RATING_GROUPS,
    [SupportedQdxUserPropertyKey.KvoEndpoint]: kvoEndpoint,
    [SupportedQdxUserPropertyKey.TrelmUrl]: origin + RECORDING_SEARCH_PATH,
    [SupportedQdxUserPropertyKey.OperatorContact]: {
      msoDisplayName: 'Corandel',
      activities: [{ activity: 'channel_subscribe', methods: [{ phone: '1-700-555-010' }] }],
    },
  };
}
