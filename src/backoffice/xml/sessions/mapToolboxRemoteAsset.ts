/*
 * Picks one encoding from a partner's description and turns it into an asset with its address and
 * DRM data. The platform decides on the format first; only then are the DRM parameters of the
 * chosen content read. Nothing is thrown for odd input: a description that offers nothing playable
 * gives undefined.
 */
import type { Fields } from '../../../core/lenient';
import { fieldsOf, recordsOf, textOf } from '../../../core/lenient';
import { Log } from '../../../core/log';
import { ContentManager } from '../../../model/media/mediaTypes';
import { hasFairPlay, isAndroid, isWeb, platform } from '../../../platform/flags';
import type { DrmAsset, PlaybackAsset } from '../../core/playback/PlaybackSession';
import {
  CustomParameterType,
  DrmType,
  RemoteAssetTypes,
  ToolboxContentType,
  ToolboxDrmAssetCustomParameter,
  ToolboxDrmParameter,
} from '../../core/toolbox/toolboxVocabulary';

/**
 * A DRM parameter for any other target is treated as if it weren't there.
 */
const DRM_TARGET = 'ForeignMultiDrm';

/** Of the encodings that the partner lists for a programme, the one that this device can play. */
export function mapToolboxRemoteAsset(remoteAsset: unknown): PlaybackAsset | undefined {
  const content = selectEncodedContent(recordsOf(fieldsOf(remoteAsset).Content));
  if (!content) return undefined;
  const drmAsset = drmAssetOf(recordsOf(content.CustomParameters));
  // Android falls back to HLS when there is no DASH, and that HLS may turn out to need FairPlay.
  // HLS without DRM data passes.
  if (isAndroid && drmAsset?.drmType === DrmType.FairPlay) return undefined;
  return {
    playbackLimitations: {
      allowPause: true,
      allowSkipForward: true,
      allowSkipBackward: true,
      allowFastForward: true,
      allowRewind: true,
    },
    url: textOf(content.PlaybackUrl),
    managedBy: ContentManager.Toolbox,
    drmAsset,
  };
}

function selectEncodedContent(contents: readonly Fields[]): Fields | undefined {
  Log.debug('ToolboxAssetMapper', `selectEncodedContent ${platform}`);
  // Leaves out whatever is not the programme itself, such as a content of type `trailer`.
  const media = contents.filter((content) => has(content, CustomParameterType.Type, RemoteAssetTypes.Media));
  const find = (format: ToolboxContentType) =>
    media.find((content) => has(content, CustomParameterType.ContentType, format));
  // Checked before the other flags: a device with FairPlay gets HLS or nothing, even where DASH is
  // listed.
  if (hasFairPlay) return find(ToolboxContentType.Hls);
  // DASH wins wherever it stands in the list: `[hls, dash]` gives DASH.
  return isAndroid || isWeb ? (find(ToolboxContentType.Dash) ?? find(ToolboxContentType.Hls)) : undefined;
}

function has(content: Fields, type: CustomParameterType, value: string): boolean {
  // Reads `value` in lower case, so a caller whose parameters say `Value` must convert them first.
  return recordsOf(content.CustomParameters).some((parameter) => parameter.type === type && parameter.value === value);
}

/**
 * Undefined stands for an asset without DRM data. That is the result without a licence address,
 * and also for HLS that lacks a certificate.
 */
function drmAssetOf(parameters: readonly Fields[]): DrmAsset | undefined {
  const read = (name: ToolboxDrmParameter) =>
    textOf(parameters.find(({ type, target }) => type === name && target === DRM_TARGET)?.value);
  const format = parameters.find(({ type }) => type === CustomParameterType.ContentType)?.value;
  const url = read(ToolboxDrmParameter.LicenseUrl);
  if (!url) return undefined;
  if (format === ToolboxContentType.Dash) return { drmType: DrmType.Widevine, url };

  const certificateUrl = read(ToolboxDrmParameter.CertificateUrl);
  if (format !== ToolboxContentType.Hls || !certificateUrl) return undefined;
  // Optional: when it is empty, the spread below adds no key, rather than one with an empty text.
  const assetId = read(ToolboxDrmParameter.AssetId);
  const customParameters = {
    [ToolboxDrmAssetCustomParameter.CertificateAuthorityUrl]: certificateUrl,
    ...(assetId && { [ToolboxDrmAssetCustomParameter.AssetId]: assetId }),
  };
  return { drmType: DrmType.FairPlay, url, customParameters };
}
