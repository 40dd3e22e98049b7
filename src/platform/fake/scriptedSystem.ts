import { EventEmitter } from '../../core/EventEmitter';
import { absentNativeSystem } from '../absentNativeSystem';
import type { DeviceEvents, NativeSystem } from '../nativeSystem';

/** An operating system that does what `answers` say and refuses the rest. `events` sends its notices. */
export function scriptedSystem(answers: Partial<NativeSystem> = {}) {
  const events = new EventEmitter<DeviceEvents>();
  const system: NativeSystem = { ...absentNativeSystem, on: (name, listener) => events.on(name, listener), ...answers };
  return { ...system, events };
}
