/*
 * Makes a figure's skeleton and atlas as text, and names the page that holds its drawings. The
 * page is drawn from the pieces, while the skeleton is cached under a hash of the rig's outline,
 * so rigs that differ only in their svg share one. In the skeleton, slots, attachments and
 * animations refer to the bones by name or index.
 */
import type { AttachmentJson, BoneJson, SkeletonJson } from '#engine/skeleton/skeletonJson';
import { drawPage, type Page } from '#tools/figures/drawPage';
import { animationJson } from '#tools/figures/rig/animationJson';
import { bend } from '#tools/figures/rig/bend';
import { boneOf, linksOf } from '#tools/figures/rig/chains';
import type { Bone, Chain, Motion, Piece, Rig } from '#tools/figures/rig/Rig';
import { cached, hash } from '#tools/pictures/cache';
import { round } from '#tools/pictures/drawing/svg';
import type { Point } from '#tools/pictures/figures/parts';
import { hashFiles } from '#tools/pictures/hashFiles';

const LARGEST_PAGE = 1024;
/** Between the feet. It carries the scale, and all other bones. */
const STAND: Bone = { name: 'stand', joint: [0, 0] };

interface SkeletonFiles {
  json: string;
  atlas: string;
  /** The page's name in the cache. */
  page: string;
}

/** Moments of a motion that tell it from others. */
const MOMENTS_A_SECOND = 30;
/**
 * Part of the cached name, so a change to the code in that folder makes skeletons anew.
 */
const METHOD = hashFiles('tools/figures/rig');

/** The files of a figure, as the game's player reads them. */
export async function skeletonFiles(id: string, rig: Rig): Promise<SkeletonFiles> {
  const page = await drawPage(rig.pieces, rig.sharpness ?? 2, LARGEST_PAGE);
  const skeleton = await cached(`${hash(METHOD, outline(rig))}.json`, async () =>
    Buffer.from(JSON.stringify(skeletonJson(rig))),
  );
  return { json: skeleton.toString(), atlas: atlasOf(id, page), page: page.file };
}

/** All that makes the skeleton what it is. Many figures differ in their drawings only. */
function outline(rig: Rig): string {
  // A plain function, not an arrow, as its this must be the motion that holds the pose. JSON drops
  // functions, so without the sampling below a changed motion would keep its old file.
  return JSON.stringify(rig, function (this: Motion, key, value) {
    // The box stays in, because attachments are built from it.
    if (key === 'svg') return undefined;
    if (key !== 'pose') return value;
    // A broken length is cut off: 0.32 seconds give 10.6, so 10 poses from 0 to 0.3.
    return Array.from({ length: this.seconds * MOMENTS_A_SECOND + 1 }, (_, i) => this.pose(i / MOMENTS_A_SECOND));
  });
}

function atlasOf(id: string, { width, height, spots }: Page): string {
  const regions = [...spots].map(
    ([name, { x, y, width, height }]) => `${name}\nbounds: ${x}, ${y}, ${width}, ${height}`,
  );
  return [`${id}.webp`, `size: ${width}, ${height}`, 'filter: Linear, Linear', ...regions, ''].join('\n');
}

function skeletonJson(rig: Rig): SkeletonJson & { events: Record<string, object> } {
  const { scale, facesLeft, width, height, marks = {}, pieces, motions } = rig;
  const chains = (rig.chains ?? []).map(onStand);
  // Parents must precede their children. Mesh weights refer to bones by their place in this row
  // plus one for the root, so marks are written after them and shift nothing.
  const bones = [STAND, ...rig.bones.map(onStand), ...chains.flatMap(linksOf)];
  // A name used by two motions becomes one entry when the object is built.
  const events = Object.values(motions).flatMap((motion) => Object.keys(motion.events ?? {}));
  return {
    skeleton: { spine: '4.1', x: (-width * scale) / 2, y: 0, width: width * scale, height: height * scale },
    bones: [
      { name: 'root' },
      { name: STAND.name, parent: 'root', scaleX: facesLeft ? -scale : scale, scaleY: scale },
      ...bones.slice(1).map((bone) => boneJson(bone, bones)),
      ...Object.entries(marks).map(([name, y]) => ({ name, parent: 'root', y })),
    ],
    slots: pieces.map((piece) => ({
      name: piece.name,
      bone: boneOf(piece, chains),
      ...(!piece.isHidden && { attachment: piece.name }),
    })),
    skins: [...new Set(['default', ...pieces.flatMap(({ skins = [] }) => skins)])].map((name) => ({
      name,
      attachments: Object.fromEntries(
        pieces
          .filter(({ skins = ['default'] }) => skins.includes(name))
          .map((piece) => [piece.name, { [piece.name]: attachmentJson(piece, bones, chains) }]),
      ),
    })),
    events: Object.fromEntries(events.map((name) => [name, {}])),
    animations: Object.fromEntries(
      Object.entries(motions).map(([name, motion]) => [name, animationJson(motion, bones, chains, pieces)]),
    ),
  };
}

const onStand = <Held extends { parent?: string }>(held: Held): Held => ({
  ...held,
  parent: held.parent ?? STAND.name,
});

function boneJson({ name, parent, joint }: Bone, bones: Bone[]): BoneJson {
  // Measured from the parent's joint, y upwards: a joint at (10, -50) on the stand gives x 10 and
  // y 50. The scale is left to the stand.
  const [x, y] = jointOf(parent!, bones);
  return { name, parent, x: round(joint[0] - x), y: round(y - joint[1]) };
}

/**
 * Throws on a name that is not among the bones, so holders and parents must exist.
 */
const jointOf = (name: string, bones: Bone[]): Point => bones.find((bone) => bone.name === name)!.joint;

function attachmentJson(piece: Piece, bones: Bone[], chains: Chain[]): AttachmentJson {
  const chain = chains.find(({ name }) => name === piece.holder);
  const [left, top, width, height] = piece.box;
  if (!chain) {
    const [x, y] = jointOf(piece.holder, bones);
    // The middle of the box, seen from the holder's joint, y upwards: a box of 0, -60, 20, 20 on a
    // joint at (10, -50) gives (0, 0).
    return { x: left + width / 2 - x, y: y - top - height / 2, width, height };
  }
  const links = linksOf(chain);
  const { vertices, triangles } = bend(piece, chain);
  // Each vertex is written as its number of links, then for each link the bone's index, the point
  // as seen from that link's joint, and the weight.
  return {
    type: 'mesh',
    uvs: vertices.flatMap(({ u, v }) => [u, v]),
    triangles,
    vertices: vertices.flatMap(({ x, y, weights }) => [
      weights.length,
      ...weights.flatMap(({ link, weight }) => {
        const { name, joint } = links[link];
        // The root comes before all others.
        const index = bones.findIndex((bone) => bone.name === name) + 1;
        return [index, round(x - joint[0]), round(joint[1] - y), Math.round(weight * 100) / 100];
      }),
    ]),
    width,
    height,
  };
}
