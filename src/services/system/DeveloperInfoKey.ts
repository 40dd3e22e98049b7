export enum DeveloperInfoKey {
  Network = 'Network',
  UserDomain = 'UserDomain',
  ProfilingJs = 'ProfilingJs',
  LogSharingServer = 'LogSharingServer',
}
