/*
 * Lets a form choose two sides and shows their fight. After loading, `start` fills the selects
 * from the game's tables and begins. The address is what counts: submitting writes the form into
 * it, and `begin` reads it, fills gaps with the usual sides, writes the result back into the form
 * and replaces the running fight.
 */
import { startEngine } from '#engine/engine';
import { stage } from '#engine/Stage';
import { LangResService } from '#framework/LangResService';
import { LayerManager } from '#framework/LayerManager';
import { Fight } from '#tools/gallery/battle/Fight';
import { type Sides, usualSides } from '#tools/gallery/battle/sides';
import { loadAll } from '#tools/gallery/loadAll';
import { UINode } from '#ui/UINode';

const form = document.getElementById('sides') as HTMLFormElement;
const field = (name: string) => form.elements.namedItem(name) as HTMLInputElement & HTMLSelectElement;

/** Fights between sides that the form beside it names; the address keeps them. */
class Battles extends UINode {
  private fight: Fight | null = null;

  constructor() {
    super();
    void this.start();
  }

  private async start(): Promise<void> {
    await loadAll('resource/');
    stage.addChild(LayerManager.UI_Main, LayerManager.UI_Popup);
    // The keys are names of form fields, the values the kinds of game objects offered there.
    // Enemies may be monsters or partners, which later decides between waves and a duel.
    for (const [name, kinds] of Object.entries({
      city: ['city'],
      leader: ['partner'],
      skills: ['skill'],
      enemy: ['monster', 'partner'],
    })) {
      const entries = kinds.flatMap((kind) => Object.entries(LangResService.getGameObjs(kind) ?? {}));
      field(name).replaceChildren(...entries.map(([id, entry]) => new Option(`${entry.name} ${id}`, id)));
    }
    form.onsubmit = (event) => {
      event.preventDefault();
      location.hash = new URLSearchParams(new FormData(form) as never).toString();
      // An unchanged address fires no `hashchange`, so this call is what repeats a fight with the
      // same choice.
      this.begin();
    };
    window.onhashchange = () => this.begin();
    this.begin();
  }

  private begin(): void {
    const chosen = new URLSearchParams(location.hash.slice(1));
    const sides: Sides = { ...usualSides, ...Object.fromEntries(chosen) };
    // `Object.fromEntries` keeps just the last of equal keys: `skills=302021&skills=302024` would
    // leave the string 302024. `getAll` gives both as a list.
    if (chosen.has('skills')) sides.skills = chosen.getAll('skills');
    for (const [name, value] of Object.entries(sides)) {
      if (name === 'skills') for (const option of field(name).options) option.selected = value.includes(option.value);
      else field(name).value = value;
    }
    // The old fight has to go first, with its timer, its intro and its view.
    this.fight?.leave();
    this.fight = new Fight(sides);
    this.fight.introduce();
  }
}

// The engine gets the entry class by name, and a class in a module isn't global by itself. This
// must precede `startEngine`.
Object.assign(globalThis, { Battles });
await startEngine({
  renderMode: 'webgl',
  audioType: 0,
  canvasScaleFactor: window.devicePixelRatio,
  entryClass: 'Battles',
});
