export type Parser<Input, Result> = (input: Input) => Result | null;

/** Keeps the order, and leaves out what the parser declines. */
export function many<Input, Result>(parser: Parser<Input, Result>): (inputs: readonly Input[]) => Result[] {
  return (inputs) => inputs.map((input) => parser(input)).filter((result) => result !== null);
}

/** The result of the first parser that has one. */
export function oneOf<Input, Result>(...parsers: Parser<Input, Result>[]): Parser<Input, Result> {
  return (input) => {
    for (const parser of parsers) {
      const result = parser(input);
      if (result !== null) return result;
    }
    return null;
  };
}
