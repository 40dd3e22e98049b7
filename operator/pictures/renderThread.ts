/*
 * Runs in a worker thread, answering each order with its rendered bytes.
 */
import { parentPort } from 'node:worker_threads';
import type { PictureOrder } from './pictureOrder';
import { renderPicture } from './renderPicture';

parentPort?.on('message', (order: PictureOrder) => parentPort?.postMessage(renderPicture(order)));
