/** How far the application's window has shrunk into a picture in the picture. */
export enum PipModeState {
  Enabling = 'Enabling',
  Enabled = 'Enabled',
  Disabling = 'Disabling',
  Disabled = 'Disabled',
}
