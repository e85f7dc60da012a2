/*
 * Gathers the makers of rigs by name; the record holds functions, so looking one up builds nothing
 * until it is called.
 */
import { failure } from '#tools/figures/props/failure';
import { hammer } from '#tools/figures/props/hammer';
import { lightning } from '#tools/figures/props/lightning';
import { shield } from '#tools/figures/props/shield';
import { victory } from '#tools/figures/props/victory';
import type { Rig } from '#tools/figures/rig/Rig';

export const props: Record<string, () => Rig> = { hammer, shield, lightning, victory, failure };
