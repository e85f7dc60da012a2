/** Runs the function, which gets the value. What it throws is logged and stops nobody else. */
export function attempt<Value = void>(label: string, run: (value: Value) => void, value?: Value): void {
  try {
    run(value as Value);
  } catch (error) {
    console.error(label, error);
  }
}
