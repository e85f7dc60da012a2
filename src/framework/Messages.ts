/**
 * What each message carries, and its result, by id. Every feature adds its own in the `messages.ts` beside its
 * controller.
 */
// biome-ignore lint/suspicious/noEmptyInterface: the features fill it
export interface Messages {}

/** What may answer a message. One that nobody has declared takes anything. */
// biome-ignore lint/suspicious/noExplicitAny: its receiver may come later
export type Handler<Id extends number> = Id extends keyof Messages ? Messages[Id] : (...args: any[]) => any;
