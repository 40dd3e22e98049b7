import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import type { Clock } from './clock';
import { wallClock } from './clock';
import type { DeploymentOptions, DeployOverride } from './deployment';
import { createDeployment, deployOverrideOf } from './deployment';
import { providerScriptsOf } from './paymentProvider/providerScripts';
import { Services } from './Services';
import { Gateway } from './server/Gateway';
import { ControlDesk } from './trouble/ControlDesk';
import { OperatorControl } from './trouble/OperatorControl';

const LOOPBACK = '127.0.0.1';

export interface OperatorOptions extends DeploymentOptions {
  /** By default a free one. */
  readonly port?: number;
  readonly seed?: string;
  readonly clock?: Clock;
  /** Added to every answer, pre-flights included, as a distant server would. */
  readonly latencyMs?: number;
  readonly channelCount?: number;
}

export interface Operator {
  /** The origin, without a closing slash. */
  readonly url: string;
  readonly deployOverride: DeployOverride;
  /** Belongs into the head of the application's page. Empty where no payment provider has a script. */
  readonly providerScripts: string;
  readonly control: OperatorControl;
  /** Ends open connections at once. May be called again. */
  close(): Promise<void>;
}

/** Rejects with the system's own error (`code` "EADDRINUSE") when the port is taken. */
export async function startOperator(options: OperatorOptions = {}): Promise<Operator> {
  const {
    port = 0,
    seed = 'corandel',
    clock = wallClock,
    latencyMs = 0,
    channelCount = 60,
    ...deploymentOptions
  } = options;

  // A client that reuses a connection just as the server ends it sees a failure that nobody asked for.
  const server = createServer({ keepAliveTimeout: 0 });
  await once(server.listen(port, LOOPBACK), 'listening');
  const url = `http://${LOOPBACK}:${(server.address() as AddressInfo).port}`;

  const deployment = createDeployment(url, seed, deploymentOptions);
  const services = new Services({ deployment, seed, clock, channelCount });
  const gateway = new Gateway({ services, desk: new ControlDesk(services), clock, latencyMs });
  server.on('request', (incoming, response) => gateway.serve(incoming, response));
  server.on('upgrade', (incoming, socket, head) => gateway.connect(incoming, socket, head));

  let closing: Promise<void> | undefined;
  async function close(): Promise<void> {
    const closed = once(server.close(), 'close');
    server.closeAllConnections();
    services.notifications.hangUp();
    await closed;
  }

  return {
    url,
    deployOverride: deployOverrideOf(deployment),
    providerScripts: providerScriptsOf(deployment),
    control: new OperatorControl(url),
    close: () => (closing ??= close()),
  };
}
