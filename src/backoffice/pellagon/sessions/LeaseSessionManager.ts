/*
 * Builds playback sessions that hold a lease while they play. A start first clears leases that
 * this device may still have at the service, then looks up the stream and, for VOD, the purchase,
 * and fetches licence credentials if the stream has a key. The lease itself is not requested here
 * but when the finished session is initialized. Sessions share one LeaseOffice, and a session
 * error makes the next start clear the device's leases again.
 */
import { MWError, notSupported } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { boProxy } from '../../core/boProxy';
import type { DrmAsset, PlaybackAsset, PlaybackSession } from '../../core/playback/PlaybackSession';
import type { PlaybackRequest } from '../../core/playback/PlaybackSessionManager';
import { PlaybackSessionManager } from '../../core/playback/PlaybackSessionManager';
import { PlaybackSessionEvent, SessionTerminationReason } from '../../core/playback/playbackSessionEvents';
import type { PellagonAdapter } from '../PellagonAdapter';
import { command } from '../protocol/commands';
import { QdxAuthServiceName } from '../protocol/vocabulary';
import { requirePellagonSignIn } from '../signIn/requirePellagonSignIn';
import { LeasedSession } from './LeasedSession';
import { LeaseOffice } from './LeaseOffice';
import { findLeaseCommands } from './leases';
import { findStream, limitationsOf } from './streams';
import { describeSubject } from './subjects';

/** Nothing is got ready ahead: a lease counts from its creation. */
export class LeaseSessionManager extends PlaybackSessionManager {
  /**
   * Shared by the sessions, so that a new one can wait for the lease that the one before is still
   * giving back.
   */
  private readonly office: LeaseOffice;
  /**
   * The cancellation under way or done. Undefined means that the next start has to send one.
   */
  private leftovers?: Promise<unknown>;

  constructor(private readonly adapter: PellagonAdapter) {
    super();
    this.office = new LeaseOffice(adapter.commands);
  }

  /**
   * Sessions renew their own leases by timer, so a call from outside is refused, as a rejected
   * promise.
   */
  async renewPlaybackSession(): Promise<never> {
    throw notSupported('Renewing a playback session');
  }

  /** The licence service may have refused a token before its time, and tells the player alone. */
  override destroySession(session: PlaybackSession, reason: SessionTerminationReason): Promise<void> {
    // After a normal end the token stays for the next session. After any other end of a protected
    // stream it is dropped, so that the next start fetches a new one.
    const hasFailed = reason !== SessionTerminationReason.UserAction;
    if (hasFailed && session.getCurrentAsset().drmAsset) this.adapter.tokens.drop(QdxAuthServiceName.DrmToken);
    return super.destroySession(session, reason);
  }

  protected async createPlaybackSession({ media }: PlaybackRequest): Promise<PlaybackSession> {
    const subject = describeSubject(media);
    // Must be finished before the session asks for its own lease, or the cancellation could take
    // that one away too.
    await this.cancelLeftovers();
    const [stream, purchaseId] = await Promise.all([
      findStream(this.adapter, subject),
      subject.kind === 'VOD' ? this.adapter.purchases.findPurchaseId(subject.id) : undefined,
    ]);
    // Without a purchase the start ends here, before credentials are fetched or a lease is asked
    // for.
    if (subject.kind === 'VOD' && !purchaseId) throw new MWError(MWErrorType.PlaybackEntitlementIssue);
    // A stream without encKeyId gets neither drmAsset nor ticket, and destroySession then leaves
    // the token alone.
    const asset = {
      url: stream.url,
      streamId: subject.id,
      playbackLimitations: limitationsOf(subject),
      ...(stream.encKeyId && (await this.fetchLicenceCredentials(stream.encKeyId))),
    };
    const leaseCommands = findLeaseCommands(subject, boProxy.sso.getDevicePublicId(), purchaseId);
    const session = new LeasedSession({ id: 'sessionId', assets: [asset] }, this.office, leaseCommands);
    // The stream too many may be this device's own: a lease whose answer was lost.
    session.on(PlaybackSessionEvent.SessionError, () => {
      // Does not help the session that has just failed. The viewer's next start sends the
      // cancellation again and may then find a free place.
      this.leftovers = undefined;
    });
    return session;
  }

  /** What this device held when it was switched off, or without knowing it, would count until it runs out. */
  private async cancelLeftovers(): Promise<void> {
    // Starts that overlap share one request, and after a success later starts send none. A failure
    // is forgotten, so the next start tries again, but it still ends the start that is waiting for
    // it.
    this.leftovers ??= this.adapter.commands.ask(command('cancel_device_leases')).catch((error: unknown) => {
      this.leftovers = undefined;
      throw error;
    });
    await this.leftovers;
  }

  private async fetchLicenceCredentials(encKeyId: string): Promise<Pick<PlaybackAsset, 'drmAsset' | 'ticket'>> {
    const [ticket, drmToken] = await Promise.all([
      requirePellagonSignIn().getDrmSessionToken(),
      this.adapter.tokens.get(QdxAuthServiceName.DrmToken),
    ]);
    const drmAsset: DrmAsset = { customParameters: { encKeyId, drmToken } };
    return { drmAsset, ticket };
  }
}
