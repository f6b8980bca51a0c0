/** An object whose values are worked out when somebody first asks for them. */
export function lazily<Values extends object>(
  work: { [Name in keyof Values]-?: () => Values[Name] },
): Values {
  const values = {} as Values;
  const define = (name: keyof Values, how: PropertyDescriptor) =>
    Object.defineProperty(values, name, { enumerable: true, configurable: true, ...how });
  for (const name of Object.keys(work) as (keyof Values)[]) {
    const get = () => {
      const value = work[name]();
      define(name, { value });
      return value;
    };
    define(name, { get });
  }
  return values;
}
