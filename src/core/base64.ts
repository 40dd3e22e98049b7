export function bytesToBase64(bytes: Uint8Array): string {
  return btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(''));
}

/** Takes both alphabets, with or without padding. Throws on anything else. */
function base64ToBytes(base64: string): Uint8Array<ArrayBuffer> {
  return Uint8Array.from(atob(base64.replace(/-/g, '+').replace(/_/g, '/')), (byte) => byte.charCodeAt(0));
}

/** As UTF-8: `btoa` alone throws on the first Hebrew letter. */
export function encodeBase64(text: string): string {
  return bytesToBase64(new TextEncoder().encode(text));
}

/** For a record that travels in a header. */
export function encodeObject(record: object): string {
  return encodeBase64(JSON.stringify(record));
}

export function decodeBase64(base64: string): string {
  return new TextDecoder().decode(base64ToBytes(base64));
}

/** Keeps the padding. */
export function toUrlSafeAlphabet(base64: string): string {
  return base64.replace(/\+/g, '-').replace(/\//g, '_');
}

/** The form that tokens use: the URL-safe alphabet, and no padding. */
export function toBase64Url(base64: string): string {
  return toUrlSafeAlphabet(base64).replace(/=/g, '');
}
