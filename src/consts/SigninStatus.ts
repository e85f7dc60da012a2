/** State of a day in the sign-in calendar. */
export const SigninStatus = {
  SIGNINED: 1, // signed in
  SIGNINING: 2, // today, open for signing in
  UNSIGNIN: 3, // not yet reached
} as const;
export type SigninStatus = (typeof SigninStatus)[keyof typeof SigninStatus];
