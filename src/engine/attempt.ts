/** Runs the function. What it throws is logged and stops nobody else. */
export function attempt(label: string, run: () => void): void {
  try {
    run();
  } catch (error) {
    console.error(label, error);
  }
}
