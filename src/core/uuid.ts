/** The version-5 UUID that RFC 4122 forms from a SHA-1 digest. */
export function uuidV5FromSha1(digestHex: string): string {
  const digits = (from: number, to: number) => digestHex.slice(from, to);
  const variant = (8 + (Number.parseInt(digits(16, 17), 16) % 4)).toString(16);
  return `${digits(0, 8)}-${digits(8, 12)}-5${digits(13, 16)}-${variant}${digits(17, 20)}-${digits(20, 32)}`;
}
