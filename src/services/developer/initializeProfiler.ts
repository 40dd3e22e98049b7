/*
 * Logs how far a start-up has come, as entries in a single profile. `initializeProfiler` starts
 * that profile and then listens once for each milestone at the part of the middleware that reports
 * it. The sources in `mw` must therefore exist before it is called.
 */
import { BackOfficeEvent } from '../../backoffice/core/backOfficeEvents';
import { CMSEvent } from '../../cms/cmsEvents';
import type { Unsubscribe } from '../../core/EventEmitter';
import { mw } from '../../core/mw';
import { MWEvent } from '../../core/mwEvents';
import { CustomerEvent } from '../customer/customerEvents';
import { UserAgreementEvent } from '../userAgreementEvents';
import { initializeProfilerTag, Profiler } from './Profiler';

const BACK_OFFICE_MILESTONES = [BackOfficeEvent.ZvffProfileSet, BackOfficeEvent.BackOfficeConfigInitialized];

const CUSTOMER_MILESTONES = [
  CustomerEvent.CustomerAndAvatarsInitialized,
  CustomerEvent.CustomerDataLoaded,
  CustomerEvent.ProfileChangeStarted,
  CustomerEvent.ProfileChangeFinished,
  CustomerEvent.DeviceRegistered,
  CustomerEvent.UILanguageChanged,
];

/**
 * `NoInfer` makes the type of the name come from the second argument alone, and the source then
 * has to accept that name.
 */
function onceMilestone<Name extends string>(
  source: { once(name: NoInfer<Name>, listener: () => void): Unsubscribe },
  name: Name,
): Unsubscribe {
  return source.once(name, () => Profiler.entry(initializeProfilerTag, name));
}

/** Starts the profile of a start-up, and makes an entry at each of its events. Answers how to stop listening. */
export function initializeProfiler(): Unsubscribe {
  // Does nothing while the profiler is off. The listeners below are added regardless, since
  // `Profiler.entry` checks the switch when an event arrives.
  Profiler.start(initializeProfilerTag);
  const listeners = [
    onceMilestone(mw, MWEvent.Initialized),
    ...BACK_OFFICE_MILESTONES.map((name) => onceMilestone(mw.bo, name)),
    onceMilestone(mw.cms, CMSEvent.CmsInitialized),
    ...CUSTOMER_MILESTONES.map((name) => onceMilestone(mw.customer, name)),
    onceMilestone(mw.userAgreement, UserAgreementEvent.UidUsageAgreementConfirmed),
  ];
  return () => {
    for (const unsubscribe of listeners) unsubscribe();
  };
}
