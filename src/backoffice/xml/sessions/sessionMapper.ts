/*
 * Turns the back office's answers about sessions into assets to play or into errors.
 * `playbackSessionFromJson` reads the answer to a creation and builds one list out of the
 * operator's own assets and those of partners, with a licence mapper for each kind of partner.
 * `checkSession` reads the answer to a heartbeat and throws if the session is over. The JSON is
 * read leniently, so a missing field becomes an empty text or list, and only the state and a known
 * partner without content cause an error.
 */
import { encodeObject } from '../../../core/base64';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import type { Fields } from '../../../core/lenient';
import { fieldsOf, idOf, recordsOf, textOf } from '../../../core/lenient';
import { compactMap } from '../../../core/lists';
import { Log } from '../../../core/log';
import { ContentManager } from '../../../model/media/mediaTypes';
import { RequestHeadersKeys } from '../../core/http/httpVocabulary';
import type { PlaybackAsset, PlaybackLimitations, PlaybackSessionData } from '../../core/playback/PlaybackSession';
import { SessionState } from '../../core/playback/playbackSessionEvents';
import { flagOf } from '../mappers/values';
import { mapToolboxRemoteAsset } from './mapToolboxRemoteAsset';

const TAG = 'SessionMapper';

/** What is played comes in order, and what partners serve after the operator's own. */
export function playbackSessionFromJson(json: unknown): PlaybackSessionData {
  const session = fieldsOf(json);
  const { Asset, Channel, RemoteAsset } = fieldsOf(session.Playlist);
  const id = idOf(session.id);
  // Here any state but `Created` is an error, also a missing one, whereas `checkSession` accepts
  // every state that it doesn't know.
  if (session.State !== SessionState.Created) {
    throw new MWError(MWErrorType.PlaybackSessionError, `The session is ${textOf(session.State) || 'missing'}`);
  }
  const contents = recordsOf(Asset);
  // The channel counts only when no asset is listed. Ordinals are compared as numbers, so that
  // "10" comes after "9".
  const ownAssets = (contents.length > 0 ? contents : recordsOf(Channel))
    .sort((a, b) => Number(a.ordinal) - Number(b.ordinal))
    .map((asset) => ({ url: textOf(asset.Value), playbackLimitations: limitationsOf(asset) }));
  // Partners keep the order of the answer and their ordinals are not looked at: one with ordinal 0
  // still comes after the operator's own. `compactMap` drops those that give nothing.
  const assets = [...ownAssets, ...compactMap(recordsOf(RemoteAsset), remoteAssetFromJson)];
  // Not the answer itself: it holds the tokens of partners.
  Log.debug(TAG, 'A session was created', id, 'with assets:', assets.length);
  return { id, assets };
}

/**
 * The states that end a session, each with the error that `KeptSession` goes by: it stays silent
 * towards the player for the first and reports the other two.
 */
const ENDS: Readonly<Record<string, MWErrorType>> = {
  [SessionState.Deleted]: MWErrorType.PlaybackSessionAlreadyTerminated,
  [SessionState.EntitlementTimedOut]: MWErrorType.PlaybackEntitlementIssue,
  [SessionState.Unauthorized]: MWErrorType.PlaybackSessionExpired,
};

/** Throws where the back office has ended it. */
export function checkSession(json: unknown): void {
  const state = textOf(fieldsOf(json).State);
  const type = ENDS[state];
  // A state that is not in the table, or no state at all, means that the session goes on.
  if (type) throw new MWError(type, state);
}

function limitationsOf(asset: Fields): PlaybackLimitations {
  const read = (name: keyof PlaybackLimitations) => flagOf(asset[name]);
  return {
    allowPause: read('allowPause'),
    allowSkipForward: read('allowSkipForward'),
    allowSkipBackward: read('allowSkipBackward'),
    allowFastForward: read('allowFastForward'),
    allowRewind: read('allowRewind'),
  };
}

/** A partner's description of its stream. Nothing for an unknown partner, or where this device can't play it. */
function remoteAssetFromJson(remote: Fields): PlaybackAsset | undefined {
  const contents = recordsOf(remote.Content);
  const { managedBy } = remote;
  // The limitations that the answer gives are not passed on here; that mapper allows everything.
  if (managedBy === ContentManager.Toolbox)
    return mapToolboxRemoteAsset({ Content: contents.map(withLowerCaseValues) });
  // The other assets stay playable when a partner is unknown.
  if (managedBy !== ContentManager.Rillo && managedBy !== ContentManager.Norvik) return undefined;
  const [content] = contents;
  // Unlike an unknown partner, this fails the whole session, as nothing above catches it.
  if (!content) throw new MWError(MWErrorType.PlaybackSessionNoContent, `${managedBy} describes no content`);
  const parameters = recordsOf(content.CustomParameters);
  // Accepts either spelling of the value and gives an empty text for a parameter that is missing.
  const read = (name: string) => {
    const parameter = fieldsOf(parameters.find(({ type }) => type === name));
    return textOf(parameter.Value ?? parameter.value);
  };
  // Only the first content is used, but the limitations stand on the partner's entry itself.
  const asset = { url: textOf(content.PlaybackUrl), playbackLimitations: limitationsOf(remote), managedBy };
  return { ...asset, ...(managedBy === ContentManager.Rillo ? rilloLicence(read) : norvikLicence(read)) };
}

function withLowerCaseValues(content: Fields): Fields {
  const parameters = recordsOf(content.CustomParameters);
  // `{ type: 'LA_URL', Value: 'x' }` gains `value: 'x'`. The parameter is spread last, so a
  // `value` that it already has wins.
  return { ...content, CustomParameters: parameters.map((parameter) => ({ value: parameter.Value, ...parameter })) };
}

type ReadParameter = (name: string) => string;

function norvikLicence(read: ReadParameter): Pick<PlaybackAsset, 'drmAsset'> {
  // Missing parameters are passed on as empty texts, not left out.
  const customParameters = { countryId: read('countryID'), operatorId: read('operatorID'), tokenId: read('tokenID') };
  return { drmAsset: { url: read('LA_URL'), customParameters } };
}

function rilloLicence(read: ReadParameter): Pick<PlaybackAsset, 'drmAsset'> {
  // The keys are those of the partner's parameters but for one: the header's value is read from
  // `license-request-custom-header-data`.
  const attributes = {
    managedBy: ContentManager.Rillo,
    'license-server': read('license-server'),
    'license-request-custom-header-name': read('license-request-custom-header-name'),
    'license-request-custom-header-value': read('license-request-custom-header-data'),
    'provider-name': read('provider-name'),
    'product-id': read('product-id'),
    'device-id': read('device-id'),
  };
  // The attributes travel as one header, written as JSON in Base64.
  const headers = { [RequestHeadersKeys.DrmAttributes]: encodeObject(attributes) };
  const customCertificateUrl = read('custom-certificate-url');
  // Gives no licence address, as the server is named among the attributes. The certificate is
  // added only if there is one.
  return { drmAsset: { headers, ...(customCertificateUrl && { customParameters: { customCertificateUrl } }) } };
}
