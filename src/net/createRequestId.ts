import { platform } from '#engine/platform';

const MOST = 1_000_000_000;

/** By it the server knows a deed again that reaches it twice. */
export const createRequestId = (deed: string): string =>
  `${deed}-${platform.wallClock()}-${Math.floor(platform.random() * MOST)}`;
