// What no first row needs. It comes as one chunk, through `loadDetails`.
export * from './folders';
export * from './series';
export * from './titles';
