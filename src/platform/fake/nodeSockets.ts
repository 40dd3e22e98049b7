import { WebSocket } from 'ws';
import type { OpenSocket } from '../sockets';

/** Node has no sockets of this kind before its version 22. */
export const openNodeSocket: OpenSocket = (url) => new WebSocket(url);
