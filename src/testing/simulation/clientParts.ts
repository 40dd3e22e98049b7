/**
 * What a simulated page runs, and what is done with it there. Built into one piece of code, so that each page has a
 * client of its own.
 */
export { createMiddleware } from '../../app/createMiddleware';
export { mayPass } from '../../backoffice/core/errorKinds';
export { loadAllLaterCode } from '../../core/loadCode';
export { Log, LogLevel } from '../../core/log';
export { mw } from '../../core/mw';
export { MWEvent } from '../../core/mwEvents';
export { populateDeviceInfo } from '../../platform/deviceInfo';
export { bindFakePlatform, fakeDevice } from '../../platform/fake/fakePlatform';
export { fetchNextEpisode } from '../../playback/onDemand/fetchNextEpisode';
export { saveInTurn } from '../../playback/onDemand/saveInTurn';
export { CustomerEvent } from '../../services/customer/customerEvents';
export { passwordCredentials } from '../scriptedSignIn';
