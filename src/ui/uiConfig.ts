/** What the whole kit goes by. */
export const uiConfig = {
  modalColor: 0x000000,
  modalAlpha: 0.8,
  /** Height of what the phone's camera takes from the top of the stage. */
  topInset: 0,
  /** Share of a scroll's speed that is left after each 3 ms. */
  scrollDeceleration: 0.99,
  /** Volume of the buttons' click, 0 to 1. */
  soundVolume: 0.5,
  /** Start-up puts the game's own in its place. */
  playClick: (_volume: number): void => {},
};
