/** Keeps the most recently used pictures, up to a number of bytes. */
export class PictureCache {
  /** In the order of their last use. */
  private readonly pictures = new Map<string, Uint8Array>();
  private heldBytes = 0;

  constructor(private readonly limitBytes: number) {}

  find(key: string): Uint8Array | undefined {
    const picture = this.pictures.get(key);
    if (picture) this.keep(key, picture);
    return picture;
  }

  keep(key: string, picture: Uint8Array): void {
    this.forget(key);
    this.pictures.set(key, picture);
    this.heldBytes += picture.byteLength;
    for (const oldest of this.pictures.keys()) {
      if (this.heldBytes <= this.limitBytes) return;
      this.forget(oldest);
    }
  }

  private forget(key: string): void {
    this.heldBytes -= this.pictures.get(key)?.byteLength ?? 0;
    this.pictures.delete(key);
  }
}
