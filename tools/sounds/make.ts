/** Makes the sounds of the game, all or those named: `npx tsx tools/sounds/make.ts home coin`. */
import { effects, halved, makeEffect } from '#tools/sounds/effects';
import { writeOgg, writeWav } from '#tools/sounds/files';
import { master } from '#tools/sounds/master';
import { music } from '#tools/sounds/music';
import { perform } from '#tools/sounds/perform';
import { RATE, seedNoise } from '#tools/sounds/signal';

const named = process.argv.slice(2);
/**
 * With no names given everything passes. A name is looked up in both tables, so one call can make
 * tracks and effects together.
 */
const wanted = <T>(sounds: Record<string, T>) =>
  Object.entries(sounds).filter(([key]) => !named.length || named.includes(key));

for (const [key, score] of wanted(music)) {
  // The noise starts anew from the key, so a track comes out the same whether it is made alone or
  // after others.
  seedNoise(key);
  writeOgg(`resource/assets/music/${key}.ogg`, master(perform(score)), 0);
  console.log(`music ${key}`);
}
for (const [key, effect] of wanted(effects)) {
  seedNoise(key);
  writeWav(`resource/assets/sound/${key}.wav`, halved(makeEffect(effect)), RATE / 2);
  console.log(`effect ${key}`);
}
