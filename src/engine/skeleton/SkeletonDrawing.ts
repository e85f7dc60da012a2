/*
 * Turns a pose and its already placed bones into visible meshes. For each slot in draw order,
 * `draw` finds the attachment, mixes its colour, has its vertices placed in a buffer that all
 * figures share, and lets the current mesh copy them out before the next slot overwrites them.
 * Meshes are children that are kept and filled anew on each call. `draw` reads the bone matrices
 * as they are, so `placeBones` has to run before it.
 */
import { AlphaFilter, Container, type Matrix, type Texture } from 'pixi.js';
import { Bone, type Pose, SLOT_SIZE } from '#engine/skeleton/Pose';
import type { Attachment, SkeletonData, Skin } from '#engine/skeleton/SkeletonData';
import { TriangleMesh } from '#engine/skeleton/TriangleMesh';

/** Where the vertices of the attachment in hand lie. */
let vertices = new Float32Array(256);

/** Draws a figure with one mesh for each run of slots that share a colour: mostly with a single one. */
export class SkeletonDrawing extends Container<TriangleMesh> {
  /**
   * Asked by slot name on each draw; while it is null, no slot is held back.
   */
  shows: ((slot: string) => boolean) | null = null;
  /**
   * Gives 0xrrggbb to multiply a slot's colour with; white leaves it as it is.
   */
  dyes: ((slot: string) => number) | null = null;
  private fading: AlphaFilter | null = null;

  constructor(
    private readonly data: SkeletonData,
    private readonly page: Texture,
  ) {
    super();
  }

  draw(pose: Pose, bones: readonly Matrix[], skin: Skin | undefined): void {
    const { slots, skins, bones: boneList } = this.data;
    const { drawOrder, attachments, numbers, deforms } = pose;
    // In the pose, the slots' numbers come after those of all bones.
    const colors = boneList.length * Bone.size;
    const defaultSkin = skins.get('default');
    let used = 0;
    let mesh: TriangleMesh | null = null;
    // All figures do this in each frame: iterators would leave much garbage.
    for (let i = 0; i < drawOrder.length; i++) {
      const slot = drawOrder[i];
      const name = attachments[slot];
      if (name === null || (this.shows && !this.shows(slots[slot].name))) continue;
      // The given skin goes first, and the default one fills in what it lacks.
      const attachment = skin?.[slot]?.get(name) ?? defaultSkin?.[slot]?.get(name);
      if (!attachment) continue;
      const { color } = attachment;
      const at = colors + slot * SLOT_SIZE;
      const dye = this.dyes?.(slots[slot].name) ?? 0xffffff;
      // A share of 0.5, a slot at 1 and a dye byte of 128 give 0.5 * 128 / 255, which is 64 as a
      // byte.
      const tint =
        (byte((color[0] * numbers[at] * (dye >> 16)) / 255) << 16) |
        (byte((color[1] * numbers[at + 1] * ((dye >> 8) & 255)) / 255) << 8) |
        byte((color[2] * numbers[at + 2] * (dye & 255)) / 255);
      const opacity = byte(color[3] * numbers[at + 3]);
      if (opacity === 0) continue;
      const { blendMode } = slots[slot];
      // Only the latest mesh may be continued, or the draw order would break: red, red, blue, red
      // takes three meshes.
      if (!mesh?.looksLike(tint, opacity, blendMode)) {
        mesh = this.children[used++] ?? this.addChild(new TriangleMesh(this.page));
        mesh.begin(tint, opacity, blendMode);
      }
      placeVertices(attachment, deforms.get(attachment), bones);
      mesh.add(attachment, vertices);
    }
    // Children beyond those used are hidden, not removed, so a later frame can take them up again.
    for (let i = 0; i < this.children.length; i++) {
      this.children[i].visible = i < used;
      if (i < used) this.children[i].finish();
    }
    this.fadeAsOne(used);
  }

  /** What all meshes have lost is taken from their common picture, so that nothing shows through what covers it. */
  private fadeAsOne(used: number): void {
    let whole = 0;
    for (let i = 0; i < used; i++) whole = Math.max(whole, this.children[i].alpha);
    if (used > 0 && whole < 1) {
      // Alphas of 0.5 and 0.25 become 1 and 0.5 under a filter of 0.5. `whole` is above 0 because
      // slots without opacity were left out, and `begin` sets each alpha anew, so the division
      // doesn't add up over frames.
      for (let i = 0; i < used; i++) this.children[i].alpha /= whole;
      if (!this.fading) {
        this.fading = new AlphaFilter({ alpha: whole, resolution: 'inherit', antialias: 'inherit' });
        this.filters = [this.fading];
      }
      this.fading.alpha = whole;
    } else if (this.fading) {
      this.filters = [];
      this.fading.destroy();
      this.fading = null;
    }
  }
}

/** From a share to 0 … 255. */
function byte(share: number): number {
  return Math.round(Math.min(1, Math.max(0, share)) * 255);
}

function placeVertices(
  { holders, bones, points, weights }: Attachment,
  deform: readonly number[] | undefined,
  placed: readonly Matrix[],
): void {
  if (vertices.length < holders.length * 2) vertices = new Float32Array(holders.length * 2);
  // `holder` runs on across vertices: with holders 2 and 1, the first vertex takes entries 0 and
  // 1, the second entry 2.
  for (let vertex = 0, holder = 0; vertex < holders.length; vertex++) {
    let x = 0;
    let y = 0;
    for (const end = holder + holders[vertex]; holder < end; holder++) {
      const bone = placed[bones[holder]];
      const weight = weights[holder];
      // The deform is added in the bone's own space, so it turns and stretches with the bone.
      const pointX = points[holder * 2] + (deform ? deform[holder * 2] : 0);
      const pointY = points[holder * 2 + 1] + (deform ? deform[holder * 2 + 1] : 0);
      x += (bone.a * pointX + bone.c * pointY + bone.tx) * weight;
      y += (bone.b * pointX + bone.d * pointY + bone.ty) * weight;
    }
    vertices[vertex * 2] = x;
    vertices[vertex * 2 + 1] = y;
  }
}
