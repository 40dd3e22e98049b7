import { PagoraManager } from '../../backoffice/core/content/PagoraManager';
import { isUnreachableError } from '../../backoffice/core/errorKinds';
import { httpFetch, isUnavailableErrorCode } from '../../backoffice/core/http/httpFetch';
import { ContentTypeValues, RequestHeadersKeys } from '../../backoffice/core/http/httpVocabulary';
import { JsonRequester } from '../../backoffice/core/http/JsonRequester';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import { isRecord } from '../../core/wire';
import { isPackagedPage, isWeb } from '../../platform/flags';
import type { FeatureSelection } from './layers';
import type { OutsideLayers, RemoteDefinitionRequest } from './ZVFF';
import { ZVFF } from './ZVFF';

const TAG = 'ZVFF';
const WEB_OVERRIDE_FILE = 'zvfd-deploy-override.json';

let prefetched: OutsideLayers | undefined;

/** Starts the requests of a selection before anybody makes it, so that they travel while the shell's code loads. */
export function prefetchOutsideLayers({ Profile, BackOffice }: FeatureSelection): void {
  prefetched = createOutsideLayers();
  const rehearsal = new ZVFF();
  rehearsal.setProfile(Profile);
  rehearsal.setBackOffice(BackOffice, prefetched).catch(() => {
    // The real selection gets the same failure, and reports it.
  });
}

/** For one selection. Only the first gets the prefetched answers: trying again must ask again. */
export function takeOutsideLayers(): OutsideLayers {
  const layers = prefetched ?? createOutsideLayers();
  prefetched = undefined;
  return layers;
}

/** Sends each request once, however often it is asked. */
function createOutsideLayers(): OutsideLayers {
  const answers = new Map<string, Promise<unknown>>();
  const once = (key: string, send: () => Promise<unknown>) => {
    const answer = answers.get(key) ?? send();
    answers.set(key, answer);
    return answer;
  };
  return {
    getWebOverride: () => once(WEB_OVERRIDE_FILE, findWebOverride),
    getRemoteDefinition: (request) => once(JSON.stringify(request), () => fetchRemoteDefinition(request)),
  };
}

function fetchRemoteDefinition({ schemaVersion, ...service }: RemoteDefinitionRequest): Promise<unknown> {
  return new PagoraManager(new JsonRequester(service)).getConfig(schemaVersion);
}

async function findWebOverride(): Promise<unknown> {
  if (!isWeb) return undefined;
  try {
    const override = await fetchWebOverride();
    const names = keyNamesOf(override);
    if (names.length > 0) Log.info(TAG, 'applyConfigOverrides: Configuration overridden', names);
    return override;
  } catch (error) {
    Log.error(TAG, 'applyConfigOverrides: Web configuration not overridden', error);
    // Without its settings, the start would end in a message that stays when the network is back.
    if (isUnreachableError(error) && !isPackagedPage) throw error;
    return undefined;
  }
}

async function fetchWebOverride(): Promise<unknown> {
  const json = ContentTypeValues.ApplicationJson;
  const headers = { [RequestHeadersKeys.ContentType]: json, Accept: json };
  const response = await httpFetch(WEB_OVERRIDE_FILE, { method: 'GET', headers });
  if (!response.ok) {
    const isAway = isUnavailableErrorCode(response.status);
    const type = isAway ? MWErrorType.NetworkRequestFailed : MWErrorType.UnknownError;
    throw new MWError(type, `http error ${response.status}`);
  }
  try {
    return JSON.parse(await response.text());
  } catch {
    // The parser's own error quotes the text.
    throw new MWError(MWErrorType.ParsingError, `${WEB_OVERRIDE_FILE} is not valid JSON`);
  }
}

/** All that the log may say of a layer: among its values are the client's password and the pictures' signing key. */
function keyNamesOf(layer: unknown): string[] {
  return Object.entries(isRecord(layer) ? layer : {}).flatMap(([name, section]) =>
    isRecord(section) ? Object.keys(section).map((key) => `${name}.${key}`) : [],
  );
}
