import type { UIComponent } from '#ui/UIComponent';
import type { UIText } from '#ui/UIText';

const LEAST_HEIGHT = 340;
/** The title above the text and the buttons below it. */
const AROUND_TEXT = 184;

/** Makes an alert or a confirmation as high as its text needs. */
export function fitToText(win: UIComponent<{ txtDesp: UIText }>): void {
  win.height = Math.max(LEAST_HEIGHT, win.get('txtDesp').height + AROUND_TEXT);
}
