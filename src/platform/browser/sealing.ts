const CIPHER = 'AES-GCM';
const NONCE_BYTES = 12;

export interface SealedText {
  readonly nonce: Uint8Array<ArrayBuffer>;
  readonly cipherText: ArrayBuffer;
}

const encode = (text: string) => new TextEncoder().encode(text);

/** The browser can store the key and use it, but hands its bytes to no script. Rejects on a plain-http origin. */
export async function createSealingKey(): Promise<CryptoKey> {
  return crypto.subtle.generateKey({ name: CIPHER, length: 256 }, false, ['encrypt', 'decrypt']);
}

/** The text opens again only under the same `label`, so that one item can't be passed off as another. */
export async function seal(text: string, label: string, key: CryptoKey): Promise<SealedText> {
  const nonce = crypto.getRandomValues(new Uint8Array(NONCE_BYTES));
  return { nonce, cipherText: await crypto.subtle.encrypt(parametersOf(nonce, label), key, encode(text)) };
}

export async function unseal({ nonce, cipherText }: SealedText, label: string, key: CryptoKey): Promise<string> {
  return new TextDecoder().decode(await crypto.subtle.decrypt(parametersOf(nonce, label), key, cipherText));
}

function parametersOf(nonce: SealedText['nonce'], label: string): AesGcmParams {
  return { name: CIPHER, iv: nonce, additionalData: encode(label) };
}
