import type { ComponentProps } from 'react';
import type { FormField, FormValue } from '../fields/FormField';
import { FieldsStep } from './FieldsStep';
import type { StepFrame } from './FormStep';
import { useFormSteps } from './useFormSteps';

interface Props extends Omit<ComponentProps<typeof FieldsStep>, keyof StepFrame | 'needsAll'> {
  readonly fields: readonly FormField[];
  /** What the fields begin with. What is entered is written into it. */
  readonly data: Record<string, FormValue>;
  readonly onSubmit: () => Promise<boolean>;
  /** Tells what is wrong with no field. */
  readonly onFailure: (error: unknown) => void;
  readonly onCancel: () => void;
}

/** A form of one step, whose button waits until nothing is empty. */
export function ShortForm({ fields, data, onSubmit, onFailure, ...step }: Props) {
  const render = (frame: StepFrame) => <FieldsStep {...step} {...frame} needsAll />;
  const steps = [{ fields, submit: onSubmit, render }];
  return useFormSteps({ steps, data, onLeave: step.onCancel, onFailure }).content;
}
