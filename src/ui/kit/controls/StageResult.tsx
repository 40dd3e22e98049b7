import type { ReactNode } from 'react';
import { isBigScreen } from '../../../platform/flags';
import { StylesUpdater, useStyles } from '../../foundation/theme/StylesUpdater';
import { FormAsyncButton } from '../buttons/FormButton';
import { ZorvanButtonTheme } from '../buttons/ZorvanButtonTheme';
import type { FormResultProps } from './FormResult';
import { FormResult } from './FormResult';

interface Props extends Pick<FormResultProps, 'imageWidth' | 'style'> {
  readonly hasPicture?: boolean;
  readonly success?: boolean;
  /** It is still to come. */
  readonly isPending?: boolean;
  readonly title: string;
  readonly message?: string;
  readonly buttonText?: string;
  /** The button is busy until it settles. */
  readonly onButtonPress?: () => Promise<unknown>;
  /** Between the picture and the title. */
  readonly confirmComponent?: ReactNode;
  /** Below the button. */
  readonly children?: ReactNode;
}

/** Of the one way on. */
export const stageResultTheme = isBigScreen ? ZorvanButtonTheme.Primary : ZorvanButtonTheme.Quaternary;

const CHECK_MARK = '<path d="M158 61l15 15 30-32"/>';
const CLOCK_HANDS = '<path d="M180 34v27l18 11"/>';
const CROSS = '<path d="M163 43l34 34M197 43l-34 34"/>';
const SPARKS = '<path d="M112 34l-10-6M104 62H92M112 90l-10 6M248 34l10-6M256 62h12M248 90l10 6"/>';

const stylesUpdater = new StylesUpdater(({ defaultColors, focusableTextInput }) => ({
  success: draw(defaultColors.accent, CHECK_MARK + SPARKS),
  pending: draw(defaultColors.text, CLOCK_HANDS),
  failure: draw(focusableTextInput.border.error, CROSS),
}));

function draw(color: string, strokes: string): string {
  const circle = `<circle cx="180" cy="60" r="46" fill="${color}" fill-opacity=".16"/>`;
  const lines = `<g fill="none" stroke="${color}" stroke-width="7" stroke-linecap="round" stroke-linejoin="round">${strokes}</g>`;
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 360 120">${circle}${lines}</svg>`;
}

/** What has become of a form, and the one way on. */
export function StageResult({
  hasPicture = true,
  success = true,
  isPending,
  buttonText,
  onButtonPress,
  children,
  ...result
}: Props) {
  const pictures = useStyles(stylesUpdater);
  const picture = isPending ? pictures.pending : pictures[success ? 'success' : 'failure'];
  return (
    <FormResult {...result} image={hasPicture ? picture : undefined}>
      {buttonText && onButtonPress && (
        <FormAsyncButton
          hasTvPreferredFocus
          theme={stageResultTheme}
          testID="button_stage_result"
          text={buttonText}
          onPress={onButtonPress}
        />
      )}
      {children}
    </FormResult>
  );
}
