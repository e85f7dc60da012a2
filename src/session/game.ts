/*
 * Importing this module has two effects besides its exports: it adds eight features to the shared
 * `features` object and names the loader for the rest. `Object.assign` changes that object in
 * place, so `bringUp` finds the new entries without being told. The import must therefore be
 * finished before one of these features is brought up.
 */
import { DramaController } from '#drama/DramaController';
import { HomeController } from '#places/home/HomeController';
import { HomeScene } from '#places/home/HomeScene';
import { CartoonController } from '#session/cartoon/CartoonController';
import { CartoonScene } from '#session/cartoon/CartoonScene';
import { expectFeatures, type Features, features } from '#session/features';
import { GuildController } from '#session/guild/GuildController';
import { GuildScene } from '#session/guild/GuildScene';
import { NewbieController } from '#session/newbie/NewbieController';
import { ResumeController } from '#session/resume/ResumeController';
import { ResumeScene } from '#session/resume/ResumeScene';
import { SettingController } from '#setting/SettingController';
import { ChatController } from '#social/chat/ChatController';

// What lies behind the sign-in: a script of its own, which arrives while the player types.

export { enterGame } from '#session/connection/enterGame';
export { fillProfile } from '#session/connection/fillProfile';
export { startSession } from '#session/startSession';

// The hub answers for everything else that it isn't open yet.
Object.assign(features, {
  Cartoon: { Controller: CartoonController, Scene: CartoonScene },
  Chat: { Controller: ChatController },
  Drama: { Controller: DramaController },
  Guild: { Controller: GuildController, Scene: GuildScene },
  Home: { Controller: HomeController, Scene: HomeScene },
  Newbie: { Controller: NewbieController },
  Resume: { Controller: ResumeController, Scene: ResumeScene },
  Setting: { Controller: SettingController },
} satisfies Features);

// The import sits inside the function so that `furtherFeatures` loads only when `loadFeatures`
// calls it; a static import would pull all those scenes in with this module. From this line on
// `areFeaturesComing` is true, until a load succeeds.
expectFeatures(async () => (await import('#session/furtherFeatures')).furtherFeatures);
