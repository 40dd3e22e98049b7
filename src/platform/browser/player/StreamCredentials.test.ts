import { expect, it } from 'vitest';
import { addCredentials, StreamCredentials } from './StreamCredentials';

const [MANIFEST, SEGMENT, LICENCE] = [0, 1, 2];

function credentialsOf(name: string) {
  return new StreamCredentials(`https://cdn.test/${name}/master.m3u8`, {
    requestHeaders: { Params: name, 'User-Agent': 'box' },
    drmHeaders: { Session: name },
    drmProperties: { widevineLicenseUrl: `https://keys.test/?ticket=${name}` },
  });
}

function send(type: number, url: string, streams: StreamCredentials[]) {
  const request = { uris: [url], headers: {} };
  addCredentials(type, request, streams);
  return request;
}

it.each([
  ['a playlist of the stream that plays', MANIFEST, 'https://cdn.test/one/video/playlist.m3u8', { Params: 'one' }],
  ['a playlist of the stream read ahead', MANIFEST, 'https://cdn.test/two/video/playlist.m3u8', { Params: 'two' }],
  ['a segment', SEGMENT, 'https://cdn.test/one/video/1.m4s', {}],
  ['the licence of the stream read ahead', LICENCE, 'licence-https://keys.test/?ticket=two', { Session: 'two' }],
  ['a licence address that only a manifest names', LICENCE, 'https://elsewhere.test/', {}],
])('gives %s only its own headers', (_, type, url, headers) => {
  expect(send(type, url, [credentialsOf('one'), credentialsOf('two')])).toEqual({ uris: [url], headers });
});

it('asks with the renewed ticket from then on, and keeps the headers of the start', () => {
  const stream = credentialsOf('one');
  const renewedUrl = 'https://keys.test/?ticket=new';
  stream.update({ drmHeaders: { Session: 'new' }, drmProperties: { widevineLicenseUrl: renewedUrl } });
  stream.update({});
  const request = send(LICENCE, 'licence-https://keys.test/?ticket=one', [stream]);
  expect(request).toEqual({ uris: [`licence-${renewedUrl}`], headers: { Session: 'new' } });
  expect(send(MANIFEST, stream.url, [stream]).headers).toEqual({ Params: 'one' });
});
