import { SceneConsts } from '#consts/SceneConsts';

/** What the rest of the game has to know of a scene. */
interface SceneTraits {
  /** Around a session: nothing of the game stays open over it, and nobody returns to it after the next sign-in. */
  isPassing?: true;
  /** No other one replaces it, whoever asks for it and however late: it ends by its own ways. */
  holds?: true;
  /** On the way into the game, where there is nothing but the next step. */
  isEntrance?: true;
  /** The player is busy until the fight leads him on. The defence of his city has rules of its own. */
  fight?: 'own' | 'defence';
  /** Which messages to the running scene reach it: the news for all main screens, or those for battles too. */
  hears?: 'news' | 'battle';
  /** Avatar, level and currency stand at its top. */
  hasHeader?: true;
  /** The newest line of the chat stands at its top. */
  showsChat?: true;
  hasMenu?: true;
  showsMoney?: true;
}

const mainScreen = { hears: 'news', hasHeader: true, showsChat: true, hasMenu: true, showsMoney: true } as const;

const sceneTraits: Record<keyof typeof SceneConsts, SceneTraits> = {
  Loading: { isPassing: true, isEntrance: true },
  Login: { isPassing: true, isEntrance: true },
  Resume: { isPassing: true },
  Broken: { isPassing: true },
  Update: { isPassing: true, holds: true },
  Cartoon: { isEntrance: true },
  Guild: { isEntrance: true, hears: 'news' },

  Home: mainScreen,
  Shop: mainScreen,
  Partner: mainScreen,
  Homeland: mainScreen,
  Clan: mainScreen,
  Explore: { hears: 'battle', showsChat: true, hasMenu: true, showsMoney: true },
  Leader: { hears: 'news', hasMenu: true, showsMoney: true },
  City: { hears: 'news' },
  Alchemy: { showsMoney: true },
  Adve: {},
  BossInit: {},
  Gather: { showsMoney: true },
  Oppoland: {},
  Recruit: {},

  Assault: { fight: 'own', hears: 'battle' },
  Boss: { fight: 'own', hears: 'battle' },
  Arean: { fight: 'own', hears: 'battle' },
  Challenge: { fight: 'own', hears: 'news' },
  Crusade: { fight: 'own', hears: 'news', hasMenu: true },
  Invade: { fight: 'own', hears: 'news' },
  Defend: { fight: 'defence', hears: 'news' },
  Steal: { fight: 'own' },
  Rob: { fight: 'own' },
  Realm: { fight: 'own', showsMoney: true },
  ClanBeast: { fight: 'own' },
};

const byKey = new Map(
  Object.entries(sceneTraits).map(([name, traits]) => [
    SceneConsts[name as keyof typeof SceneConsts] as number,
    traits,
  ]),
);

/** No scene has no traits. */
export function traitsOf(scene: number | null): SceneTraits {
  return byKey.get(scene ?? 0) ?? {};
}
