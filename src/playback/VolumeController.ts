import { Log } from '../core/log';
import type { Storage } from '../platform/asyncStorage';
import { isDesktopBrowser } from '../platform/flags';
import { RememberedItem } from './RememberedItem';

const TAG = 'VolumeController';

type VolumeStorage = (key: string) => Pick<Storage, 'get' | 'save'>;

const volatileValues = new Map<string, unknown>();

function createPersistentStorage(): VolumeStorage {
  const items = new Map<string, RememberedItem>();
  return (key) => {
    const item = items.get(key) ?? new RememberedItem(key);
    items.set(key, item);
    return item;
  };
}

const volatileVolumeStorage: VolumeStorage = (key) => ({
  get: async () => volatileValues.get(key),
  save: async (value) => void volatileValues.set(key, value),
});

/** The volume and mute of one player. On a desktop they outlast the application; other devices have their own control. */
export class VolumeController {
  private volume = 1;
  private audioMuted = false;
  /** Absent while nothing plays: then nothing is stored. */
  private tag: string | undefined;

  constructor(private readonly storage = isDesktopBrowser ? createPersistentStorage() : volatileVolumeStorage) {}

  /** Takes up what was stored under the tag. Never rejects. */
  async initialize(tag: string): Promise<void> {
    this.tag = tag;
    const read = (name: string) =>
      this.storage(tag + name)
        .get()
        .catch((error: unknown) => Log.error(TAG, 'Could not read', name, error));
    const [volume, audioMuted] = await Promise.all([read('volume'), read('audioMuted')]);
    if (typeof volume === 'number' && volume >= 0 && volume <= 1) this.volume = volume;
    this.audioMuted = audioMuted === true;
  }

  uninitialize(): void {
    this.tag = undefined;
  }

  getVolume(): number {
    return this.volume;
  }

  isAudioMuted(): boolean {
    return this.audioMuted;
  }

  setVolume(volume: number): Promise<void> {
    this.volume = volume;
    return this.save('volume', volume);
  }

  setAudioMuted(audioMuted: boolean): Promise<void> {
    this.audioMuted = audioMuted;
    return this.save('audioMuted', audioMuted);
  }

  private async save(name: string, value: unknown): Promise<void> {
    if (this.tag === undefined) return;
    await this.storage(this.tag + name)
      .save(value)
      .catch((error: unknown) => Log.error(TAG, 'Could not save', name, error));
  }
}
