/*
 * Knows which commands create, renew and cancel a lease for a given kind of stream, and how to
 * read the refusals. LeasedSession carries the commands, and LeaseOffice sends them. Its retries
 * stop at an expired or denied lease: the first leads to a new lease, the second to an error with
 * a reason for the viewer.
 */
import { MWError } from '../../../core/errors';
import { MWErrorReasonType, MWErrorType } from '../../../core/errorTypes';
import { fieldsOf, textOf } from '../../../core/lenient';
import type { Command } from '../protocol/commands';
import { command } from '../protocol/commands';
import { QdxError, QdxTvPlaybackType } from '../protocol/vocabulary';
import { findRefusalStatus } from '../transport/refusals';
import type { Subject } from './subjects';

/** The right to play, which the household has only so many of. */
export interface LeaseCommands {
  /**
   * Takes no argument, because the subject and the device are already bound in. Renewing and
   * cancelling need the id of the lease alone.
   */
  create(): Command;
  renew(lease: string): Command;
  cancel(lease: string): Command;
}

/** Nothing for what plays without one. */
export function findLeaseCommands(subject: Subject, deviceId: string, purchaseId = ''): LeaseCommands | undefined {
  // The vendor matters for VOD only; the commands for television don't use it.
  const { kind, id, vendor = '' } = subject;
  if (kind === 'VOD') {
    return {
      create: () => command('vod_play_lease_new', id, vendor, purchaseId, deviceId),
      renew: (lease) => command('vod_play_lease_renew', lease),
      cancel: (lease) => command('vod_play_lease_cancel', lease),
    };
  }
  // Without commands a LeasedSession plays on without asking for a lease.
  if (kind === 'TRAILER' || kind === QdxTvPlaybackType.NDVR) return undefined;
  return {
    // The remaining kinds share these commands, and the kind itself goes along so that the service
    // can tell them apart.
    create: () => command('tv_play_lease_new', id, deviceId, kind),
    renew: (lease) => command('tv_play_lease_renew', lease),
    cancel: (lease) => command('tv_play_lease_cancel', lease),
  };
}

/**
 * The lease is gone at the service, so renewing it again is pointless. The office asks for a new
 * one in its place.
 */
export function isExpired(error: unknown): boolean {
  return findRefusalStatus(error) === QdxError.CPLExpired;
}

/** The household plays too much already, or not from here. Asking again changes nothing. */
export function isDenied(error: unknown): boolean {
  const status = findRefusalStatus(error) ?? 0;
  // Both ends belong to the range. CPLLimitReached is compared on its own, so it counts as a
  // denial wherever it lies.
  const isInRange = QdxError.CPLDenialRangeStart <= status && status <= QdxError.CPLDenialRangeEnd;
  return status === QdxError.CPLLimitReached || isInRange;
}

/**
 * A status that is not listed gives no reason. The error still says that playing is not permitted,
 * just without details.
 */
const REASONS: Readonly<Partial<Record<number, MWErrorReasonType>>> = {
  [QdxError.CPLLimitReached]: MWErrorReasonType.PellagonCPLLimitReached,
  [QdxError.CPLNewNetworkRestriction]: MWErrorReasonType.PellagonCPLNewNetworkRestriction,
  [QdxError.CPLRenewNetworkRestriction]: MWErrorReasonType.PellagonCPLRenewNetworkRestriction,
  [QdxError.CPLOutOfHomeStreamLimitReached]: MWErrorReasonType.PellagonCPLOutOfHomeStreamLimitReached,
  [QdxError.CPLChannelStreamLimitReached]: MWErrorReasonType.PellagonCPLChannelStreamLimitReached,
  [QdxError.CPLProductStreamLimitReached]: MWErrorReasonType.PellagonCPLProductStreamLimitReached,
  [QdxError.CPLServiceDomainStreamLimitReached]: MWErrorReasonType.PellagonCPLServiceDomainStreamLimitReached,
};

/** With what the viewer can be told: the reason, or the operator's own words. */
export function describeRefusal(error: unknown): MWError {
  const { message, code, extra } = MWError.fromUnknown(error);
  const answer = fieldsOf(extra);
  const reasonType = REASONS[findRefusalStatus(error) ?? 0];
  // The text of the service is passed on only if it is marked as meant for the viewer. Otherwise
  // userMessage stays undefined.
  const userMessage = answer.isClvMessage ? textOf(answer.message) : undefined;
  const details = { reasonType, userMessage };
  // Whatever made the lease fail gets this type, even a fault of the network after the last retry.
  // The first error stays attached for diagnosis.
  return new MWError(MWErrorType.PlaybackEntitlementIssue, message, code, details).setUnderlyingError(error);
}
