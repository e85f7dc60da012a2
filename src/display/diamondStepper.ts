/*
 * Hands the four buttons of an offer to a `Stepper` paced by `paces.inList`; the two whose names
 * end in "Valest" serve as its minimum and maximum.
 */
import { paces, Stepper } from '#display/Stepper';
import type { UIButton } from '#ui/UIButton';
import type { UIComponent } from '#ui/UIComponent';

type Offer = UIComponent<Record<'btnAddVal' | 'btnSubVal' | 'btnAddValest' | 'btnSubValest', UIButton>>;

/** The buttons by which diamonds are added to an offer. */
export function diamondStepper(offer: Offer): Stepper {
  const parts = {
    btnAdd: offer.get('btnAddVal'),
    btnSub: offer.get('btnSubVal'),
    btnMin: offer.get('btnSubValest'),
    btnMax: offer.get('btnAddValest'),
  };
  return new Stepper(parts, paces.inList);
}
