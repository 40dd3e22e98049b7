import { expect, it } from 'vitest';
import { MWError } from '../../core/errors';
import { MWErrorReasonType, MWErrorType } from '../../core/errorTypes';
import type { Translate } from '../../i18n/i18n';
import { getPlaybackErrorMessage } from './playbackErrorMessages';

const t = ((key: string, { errorCode }: { errorCode?: string } = {}) => errorCode ?? key) as Translate;
const { PlaybackEntitlementIssue, DrmDvbNoAccess, NativePlayerNoDVBSignal, UnknownError } = MWErrorType;
const { PellagonCPLNewNetworkRestriction, PellagonCPLLimitReached } = MWErrorReasonType;
const userMessage = 'Limit: {{2}} screens';

it.each([
  [DrmDvbNoAccess, 'E16', { message: 'playbackError.noAccess.message', subtitle: `${DrmDvbNoAccess} - E16` }],
  [DrmDvbNoAccess, undefined, { subtitle: String(DrmDvbNoAccess) }],
  [NativePlayerNoDVBSignal, undefined, { title: 'playbackError.noSignal.title', subtitle: undefined }],
  [
    PlaybackEntitlementIssue,
    { reasonType: PellagonCPLNewNetworkRestriction, userMessage },
    { title: 'playbackError.noAuthorization.title', message: userMessage, subtitle: String(PlaybackEntitlementIssue) },
  ],
  [
    PlaybackEntitlementIssue,
    { reasonType: PellagonCPLLimitReached, userMessage },
    { message: 'playbackError.pellagon.cplLimitReached.message' },
  ],
  [PlaybackEntitlementIssue, { reasonType: 'new' }, { message: 'playbackError.noAuthorization.message' }],
  [UnknownError, undefined, { message: 'playbackError.unexpectedErrorTitle' }],
])('tells of error %s with %j', (type, extra, texts) => {
  expect(getPlaybackErrorMessage(new MWError(type, '', undefined, extra), t)).toMatchObject(texts);
});
