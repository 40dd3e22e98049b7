import { endpoint } from '../../core/http/endpoint';

/** Each stands at an address of its own, which ends in this name and the tenant. */
export const PortalService = {
  SignIn: 'portal',
  Recordings: 'recordings',
  RecordingSearch: 'recording-search',
} as const;

const { SignIn, Recordings, RecordingSearch } = PortalService;

/** Registers devices. Everything is said in the query but user name and password. */
export const SignInPortalEndpoints = {
  getManagedEndpoint: endpoint('GET', SignIn, 'getManagedEndpoint/1'),
  registerCOAM: endpoint('POST', SignIn, 'registerCOAM/1'),
  setFriendlyName: endpoint('GET', SignIn, 'setFriendlyName/1'),
  listCOAM: endpoint('GET', SignIn, 'listCOAM/1'),
  removeCOAM: endpoint('GET', SignIn, 'removeCOAM/1'),
  drmSessionToken: endpoint('GET', SignIn, 'drmSessionToken/1'),
} as const;

export const RecordingEndpoints = {
  get_recordings_version: endpoint('GET', Recordings, 'account/:account/recordings/version'),
  get_recordings: endpoint('GET', Recordings, 'account/:account/recordings'),
  get_series: endpoint('GET', Recordings, 'account/:account/series'),
  get_account_info: endpoint('GET', Recordings, 'account/:account/info'),
  get_recording_playbackurls: endpoint('GET', Recordings, 'account/:account/recording/:recordingId/playbackurls'),
  schedule_recording: endpoint('POST', Recordings, 'account/:account/recording'),
  schedule_series: endpoint('POST', Recordings, 'account/:account/series'),
  delete_recording: endpoint('DELETE', Recordings, 'account/:account/recording/:recordingId'),
  delete_recordings: endpoint('DELETE', Recordings, 'account/:account/recordings'),
  cancel_series: endpoint('DELETE', Recordings, 'account/:account/series/:seriesId'),
  /** Also sets its bookmark. */
  modify_recording: endpoint('PATCH', Recordings, 'account/:account/recording/:recordingId'),
  modify_series: endpoint('PATCH', Recordings, 'account/:account/series/:seriesId'),
  search_ndvr: endpoint('GET', RecordingSearch, 'search/search_ndvr'),
} as const;
