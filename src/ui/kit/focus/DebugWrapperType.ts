export enum DebugWrapperType {
  Idle = 0,
  Available = 1,
  PossibleNext = 2,
}
