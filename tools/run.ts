import { spawn } from 'node:child_process';

/** Runs a command with the terminal's own output; gives the code that it ends with. */
export async function tryRun(command: string, ...args: string[]): Promise<number> {
  const child = spawn(command, args, { stdio: 'inherit' });
  return new Promise((resolve) => child.on('close', (status) => resolve(status ?? 1)));
}

/** As `tryRun`; ends the process with the code when the command fails. */
export async function run(command: string, ...args: string[]): Promise<void> {
  const code = await tryRun(command, ...args);
  if (code) process.exit(code);
}
