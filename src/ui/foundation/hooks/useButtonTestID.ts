/*
 * Finds a button's test ID, generating one from its text or icon type when `useTestID` gives none.
 */
import { useMemo } from 'react';
import { humanCaseToSnakeCase } from '../../../core/snakeCase';
import type { TestProps } from './useTestID';
import { useTestID } from './useTestID';

interface ButtonTestProps extends TestProps {
  readonly text?: string;
  readonly icon?: { readonly type?: string };
}

export function useButtonTestID(props: ButtonTestProps): string {
  // With `||`, empty text falls through to the icon's type.
  const name = props.text || props.icon?.type;
  const generated = useMemo(() => (name ? `button_${humanCaseToSnakeCase(name)}` : 'button'), [name]);
  return useTestID(props, 'ZorvanButton') ?? generated;
}
