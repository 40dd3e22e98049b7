import { expect, it } from 'vitest';
import { MWErrorType } from '../../../core/errorTypes';
import { errorFromShaka, isFatal } from './shakaErrors';

const [MANIFEST, SEGMENT, LICENCE] = [0, 1, 2];
const ADDRESS = 'https://cdn.test/film?token=secret';

const failure = (code: number, ...data: unknown[]) => ({ severity: 2, category: Math.floor(code / 1000), code, data });
const answer = (status: number, request: number) => failure(1001, ADDRESS, status, '', {}, request);
const noConnection = failure(1002, ADDRESS);

it.each([
  ['a missing manifest', answer(404, MANIFEST), MWErrorType.PlaybackSourceMissing],
  ['a failing manifest server', answer(500, MANIFEST), MWErrorType.PlaybackSourceError],
  ['a manifest that is none', failure(4001, ADDRESS), MWErrorType.PlaybackMetadataCorrupted],
  ['a missing segment', answer(404, SEGMENT), MWErrorType.PlaybackSourceCorrupted],
  ['a failing segment server', answer(503, SEGMENT), MWErrorType.PlaybackSourceError],
  ['a segment that is barred here', answer(451, SEGMENT), MWErrorType.PlaybackLocationForbidden],
  ['a refused licence', failure(6007, answer(403, LICENCE)), MWErrorType.DrmLicenseServerEntitlementError],
  ['a failing licence server', failure(6007, answer(500, LICENCE)), MWErrorType.DrmLicenseServerError],
  ['a licence server out of reach', failure(6007, noConnection), MWErrorType.DrmLicenseServerUnavailable],
  ['a device without the key system', failure(6001), MWErrorType.PlaybackNotViewableOnDevice],
])('tells %s by its own kind, and without the address', (_, shakaError, type) => {
  const error = errorFromShaka(shakaError);
  expect(error.type).toBe(type);
  expect(JSON.stringify([error, error.message])).not.toContain('secret');
});

it('takes a live segment that is gone for no damage', () => {
  expect(errorFromShaka(answer(404, SEGMENT), true).type).toBe(MWErrorType.PlaybackSourceError);
});

it.each([
  ['a lost connection in a film', noConnection, false, false],
  ['a failing server in a film', answer(503, SEGMENT), false, false],
  ['a missing segment in a film', answer(404, SEGMENT), false, true],
  ['a late segment in a live stream', answer(404, SEGMENT), true, false],
  ['a refused licence in a live stream', failure(6007, answer(403, LICENCE)), true, true],
])('knows whether %s ends it', (_, error, isGrowing, expected) => {
  expect(isFatal(error, isGrowing)).toBe(expected);
});
