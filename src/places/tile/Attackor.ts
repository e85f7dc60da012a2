/** Who attacks in the tile world; nothing is known of them yet. */
export class Attackor {}
