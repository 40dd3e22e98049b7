/*
 * Prints to the console where the application and the operator run, with the demo accounts and one
 * link for each device.
 */
import { readVariable } from './buildVariables';

export function printWelcome(applicationUrl: string, operatorUrl: string): void {
  // The text brings its own leading line break, so that without the variable no empty row follows
  // the tablet's.
  const receiver = readVariable('VITE_CAST_RECEIVER', process.env.VITE_CAST_RECEIVER)
    ? `\n  Cast receiver             ${applicationUrl}/?device=receiver  for a phone or a tablet in the same browser`
    : '';
  console.log(`
  The application runs at   ${applicationUrl}/

  Sign in as                demo / demo   (English)
                            noa / noa     (Hebrew)

  Television                ${applicationUrl}/?device=tv        arrows, Enter, Esc for Back
  Desktop                   ${applicationUrl}/?device=desktop
  Phone                     ${applicationUrl}/?device=phone
  Tablet                    ${applicationUrl}/?device=tablet${receiver}

  The local operator is at  ${operatorUrl}

  Ctrl-C ends both.
`);
}
