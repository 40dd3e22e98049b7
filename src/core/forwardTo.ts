/** What answers at once, or in pages, can't wait for code. */
type Work = (...values: never[]) => Promise<unknown>;

/** Of functions that get an object before their arguments, the methods of that object. */
type MethodsFrom<Functions, Name extends keyof Functions> = {
  readonly [Key in Name]: Functions[Key] extends (self: infer Self, ...values: infer Values) => Promise<infer Answer>
    ? (this: Self, ...values: Values) => Promise<Answer>
    : never;
};

type MethodsOf<Part, Name extends keyof Part> = {
  readonly [Key in Name]: Part[Key] extends Work ? Part[Key] : never;
};

/** Methods whose code comes with their first call. Each hands its object and arguments to the function of its name. */
export function forwardTo<Functions, Name extends keyof Functions & string>(
  load: () => Promise<Functions>,
  ...names: readonly Name[]
): MethodsFrom<Functions, Name> {
  const forward = (name: Name) =>
    async function (this: never, ...values: never[]) {
      const functions = (await load()) as Record<Name, Work>;
      return functions[name](this, ...values);
    };
  return Object.fromEntries(names.map((name) => [name, forward(name)])) as MethodsFrom<Functions, Name>;
}

/** The same for a part of the object that comes later. Its methods need no more than the arguments. */
export function forwardToPart<Self, Part, Name extends keyof Part & string>(
  open: (self: Self) => Promise<Part>,
  ...names: readonly Name[]
): MethodsOf<Part, Name> {
  const forward = (name: Name) =>
    async function (this: Self, ...values: never[]) {
      const part = (await open(this)) as Record<Name, Work>;
      return part[name](...values);
    };
  return Object.fromEntries(names.map((name) => [name, forward(name)])) as MethodsOf<Part, Name>;
}
