import type { TextInputProps } from '../../../kit/textInput/TextInput';

/** For names, addresses and passwords: a keyboard must not correct them. */
export const verbatim = { autoCapitalize: 'none', autoCorrect: 'off', spellCheck: false } as const;

export const newPassword: TextInputProps = { ...verbatim, autoComplete: 'new-password' };
