import type { ReactNode } from 'react';
import type { FieldFaults, FormData, FormField, FormValue } from '../fields/FormField';

/** What the frame hands to the step that it shows. */
export interface StepFrame {
  readonly stepIndex: number;
  readonly fields: readonly FormField[];
  /** What has been entered into all steps so far. It is changed in place, so that a key draws nothing. */
  readonly data: FormData;
  readonly onValueChanged: (dataKey: string, value: FormValue) => void;
  /** Each refusal brings a new record. */
  readonly faults: FieldFaults;
  /** What was entered is being checked or sent. */
  readonly isBusy: boolean;
  /** The viewer wants to go on. Settles when that is decided. */
  readonly onNext: () => Promise<void>;
  /** Absent where no step leads back. */
  readonly onBack?: () => void;
}

export interface FormStep {
  /** Draws the step. Called by the frame's own render, so hooks belong into the components that it answers. */
  readonly render: (frame: StepFrame) => ReactNode;
  /** What it asks for. Whatever is refused later leads back to the step that has the field. */
  readonly fields?: readonly FormField[];
  /**
   * May the viewer go on with these values? A `RefusedEntriesError` tells why not, and false that the viewer knows it.
   * Whoever goes back or types on meanwhile has made the answer void.
   */
  readonly check?: (values: FormData) => Promise<boolean>;
  /** Follows the check, with the same answers. What is sent can't be taken back, so Back does nothing until then. */
  readonly submit?: () => Promise<boolean>;
  /** Where Back leads, if not to the step before. From the first step it leads out. */
  readonly back?: 'out' | 'nowhere';
}
