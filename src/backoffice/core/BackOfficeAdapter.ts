import type { EventEmitter } from '../../core/EventEmitter';
import type { AccountOperations } from './adapter/AccountOperations';
import type { AlertOperations } from './adapter/AlertOperations';
import type { CmsOperations } from './adapter/CmsOperations';
import type { DownloadOperations } from './adapter/DownloadOperations';
import type { GuideOperations } from './adapter/GuideOperations';
import type { LifecycleOperations } from './adapter/LifecycleOperations';
import type { MediaOperations } from './adapter/MediaOperations';
import type { PaymentOperations } from './adapter/PaymentOperations';
import type { ProfileOperations } from './adapter/ProfileOperations';
import type { PurchaseOperations } from './adapter/PurchaseOperations';
import type { RecordingOperations } from './adapter/RecordingOperations';
import type { SelfServiceOperations } from './adapter/SelfServiceOperations';
import type { SubscriptionOperations } from './adapter/SubscriptionOperations';
import type { ViewingOperations } from './adapter/ViewingOperations';
import type { BOEvents } from './backOfficeEvents';

export interface BackOfficeOperations
  extends LifecycleOperations,
    AccountOperations,
    SelfServiceOperations,
    ProfileOperations,
    ViewingOperations,
    MediaOperations,
    GuideOperations,
    CmsOperations,
    RecordingOperations,
    DownloadOperations,
    PurchaseOperations,
    PaymentOperations,
    SubscriptionOperations,
    AlertOperations {}

/**
 * The one way to a back office: nothing outside an adapter knows which is in use. Every failure is an `MWError`, and
 * what a back office doesn't offer fails with `NotSupported`. An adapter extends `BaseAdapter`, which sees to that.
 */
export interface BackOfficeAdapter extends EventEmitter<BOEvents>, BackOfficeOperations {}
