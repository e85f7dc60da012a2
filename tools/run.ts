import { spawn } from 'node:child_process';

/** Runs a command with the terminal's own output; ends the process with its code when it fails. */
export async function run(command: string, ...args: string[]): Promise<void> {
  const child = spawn(command, args, { stdio: 'inherit' });
  const code = await new Promise<number>((resolve) => child.on('close', (status) => resolve(status ?? 1)));
  if (code) process.exit(code);
}
