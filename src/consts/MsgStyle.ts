/** How a chat or mail text is stored. */
export const MsgStyle = {
  PRESET: 1, // a message code with its parameters
  RAW: 2, // plain text
  ACTION: 3, // as PRESET, with an action button
} as const;
export type MsgStyle = (typeof MsgStyle)[keyof typeof MsgStyle];
