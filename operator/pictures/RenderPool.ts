import { once } from 'node:events';
import { createRequire } from 'node:module';
import { availableParallelism } from 'node:os';
import { Worker } from 'node:worker_threads';
import type { PictureOrder } from './pictureOrder';

const MOST_THREADS = Math.min(3, availableParallelism());

// A thread doesn't inherit the loader that lets its parent run TypeScript.
const THREAD_SCRIPT = `
  const { loader, entry } = require('node:worker_threads').workerData;
  require(loader).register();
  require(entry);
`;

/**
 * Draws pictures on threads of their own, started when first needed. The canvas rasterises on the thread that calls
 * it, for up to a tenth of a second a backdrop, which would hold up streams and data as long.
 */
export class RenderPool {
  private readonly threads = new Set<Worker>();
  private readonly idle: Worker[] = [];
  private readonly waiting: ((thread: Worker) => void)[] = [];

  async render(order: PictureOrder): Promise<Uint8Array> {
    const thread = await this.borrow();
    thread.ref();
    try {
      thread.postMessage(order);
      const [picture] = await once(thread, 'message');
      this.giveBack(thread);
      return picture;
    } catch (error) {
      // An error has ended the thread, and those who wait count on getting one.
      this.threads.delete(thread);
      this.waiting.shift()?.(this.startThread());
      throw error;
    }
  }

  private async borrow(): Promise<Worker> {
    if (this.idle.length === 0 && this.threads.size < MOST_THREADS) return this.startThread();
    return this.idle.pop() ?? new Promise((resolve) => this.waiting.push(resolve));
  }

  private giveBack(thread: Worker): void {
    // An idle thread keeps no process alive.
    thread.unref();
    const next = this.waiting.shift();
    if (next) next(thread);
    else this.idle.push(thread);
  }

  private startThread(): Worker {
    const { resolve } = createRequire(import.meta.url);
    const workerData = { loader: resolve('tsx/cjs/api'), entry: resolve('./renderThread.ts') };
    const thread = new Worker(THREAD_SCRIPT, { eval: true, execArgv: [], workerData });
    this.threads.add(thread);
    return thread;
  }
}
