import { type BLEND_MODES, Mesh, MeshGeometry, type Texture } from 'pixi.js';
import type { Attachment } from '#engine/skeleton/SkeletonData';

/** Triangles of one colour that are put together anew for every frame. */
export class TriangleMesh extends Mesh<MeshGeometry> {
  private used = 0;
  private drawn = 0;
  private color = 0;
  private opacity = 0;

  constructor(texture: Texture) {
    const geometry = new MeshGeometry({
      positions: new Float32Array(0),
      uvs: new Float32Array(0),
      indices: new Uint32Array(0),
    });
    // PixiJS draws batched meshes of the same pages together.
    geometry.batchMode = 'batch';
    super({ geometry, texture });
  }

  /** Colour and opacity from 0 to 255. */
  begin(tint: number, opacity: number, blendMode: BLEND_MODES): void {
    this.used = 0;
    this.color = tint;
    this.opacity = opacity;
    this.tint = tint;
    this.alpha = opacity / 255;
    this.blendMode = blendMode;
  }

  looksLike(tint: number, opacity: number, blendMode: BLEND_MODES): boolean {
    return this.color === tint && this.opacity === opacity && this.blendMode === blendMode;
  }

  /** Adds a picture whose vertices lie at these points; y up. */
  add({ corners, uvs: places }: Attachment, points: Float32Array): void {
    const end = this.used + corners.length * 2;
    if (end > this.geometry.positions.length) this.grow(end);
    const { positions, uvs } = this.geometry;
    for (let i = 0, at = this.used; i < corners.length; i++, at += 2) {
      const point = corners[i] * 2;
      positions[at] = points[point];
      positions[at + 1] = -points[point + 1];
      uvs[at] = places[i * 2];
      uvs[at + 1] = places[i * 2 + 1];
    }
    this.used = end;
  }

  /** Shows what was added since `begin`. */
  finish(): void {
    // What is left of the last frame shrinks to nothing.
    if (this.used < this.drawn) this.geometry.positions.fill(0, this.used, this.drawn);
    this.drawn = this.used;
    this.geometry.getBuffer('aPosition').update();
  }

  /** PixiJS reads the corners' order only when their number changes, so each corner has a vertex of its own. */
  private grow(length: number): void {
    const { geometry } = this;
    const positions = new Float32Array(length);
    const uvs = new Float32Array(length);
    positions.set(geometry.positions);
    uvs.set(geometry.uvs);
    geometry.positions = positions;
    geometry.uvs = uvs;
    geometry.indices = Uint32Array.from({ length: length / 2 }, (_, i) => i);
  }
}
