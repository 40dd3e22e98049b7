import { md5, sha1 } from '@noble/hashes/legacy.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';

// The browser's own digests are asynchronous, lack MD5, and are absent on a plain-http origin.

/** For telling tokens apart in the log without showing them. */
export function md5Hex(text: string): string {
  return bytesToHex(md5(utf8ToBytes(text)));
}

export function sha1Hex(text: string): string {
  return bytesToHex(sha1(utf8ToBytes(text)));
}

/** The version-5 UUID that RFC 4122 forms from a SHA-1 digest. */
export function uuidV5FromSha1(digestHex: string): string {
  const digits = (from: number, to: number) => digestHex.slice(from, to);
  const variant = (8 + (Number.parseInt(digits(16, 17), 16) % 4)).toString(16);
  return `${digits(0, 8)}-${digits(8, 12)}-5${digits(13, 16)}-${variant}${digits(17, 20)}-${digits(20, 32)}`;
}
