/*
 * Builds the skeleton from the file's JSON and the atlas's regions. Bones, slots, skins and
 * animations are read in this order, since each step looks up names or indices in the results of
 * those before it. What can't be shown is gathered by name in one set and left out, while a
 * reference to a bone or slot that doesn't exist throws.
 */
import type { BLEND_MODES } from 'pixi.js';
import { indexOfName, readAnimation } from '#engine/skeleton/readAnimation';
import type { AtlasRegion } from '#engine/skeleton/readAtlas';
import { readColor, readMeshAttachment, readRegionAttachment } from '#engine/skeleton/readAttachment';
import type { Attachment, BoneData, Inherit, SkeletonData, Skin, SlotData } from '#engine/skeleton/SkeletonData';
import type { AttachmentJson, BoneJson, SkeletonJson, SkinJson, SlotJson } from '#engine/skeleton/skeletonJson';

/** Sections that are read; a file may hold others. */
const sections = ['skeleton', 'bones', 'slots', 'skins', 'animations', 'events'];
/**
 * A type that isn't listed gives undefined, and its attachment is skipped.
 */
const attachmentReaders: Record<string, typeof readRegionAttachment | undefined> = {
  region: readRegionAttachment,
  mesh: readMeshAttachment,
};
/**
 * Any other blend name, or none, ends up as 'normal'.
 */
const blendModes: Record<string, BLEND_MODES> = { additive: 'add', multiply: 'multiply', screen: 'screen' };

/** Gives the skeleton of the file, and what of it isn't read. Throws when it is damaged. */
export function readSkeleton(
  json: SkeletonJson,
  regions: ReadonlyMap<string, AtlasRegion>,
): { data: SkeletonData; skipped: Set<string> } {
  const skipped = new Set(Object.keys(json).filter((section) => !sections.includes(section)));
  const skip = (what: string) => void skipped.add(what);
  const { skeleton: header = {}, slots: slotList = [], skins = {} } = json;
  // Without an x the box is centred on the origin: a width of 200 starts at -100.
  const { width = 0, height = 0, x = -width / 2, y = 0 } = header;

  const bones = json.bones.map(readBone);
  const slots = slotList.map((slot) => readSlot(slot, bones, skip));
  const readOneSkin = (skin: SkinJson) => readSkin(skin, bones, slots, regions, skip);
  // `rest` has seven numbers for each bone, then four for each slot: behind two bones, slot 1
  // starts at 2 * 7 + 1 * 4 = 18. Timelines and `draw` count on this layout.
  const skeleton = {
    box: { x, y, width, height },
    bones,
    slots,
    skins: new Map(skinsByName(skins).map(([name, skin]) => [name, readOneSkin(skin)])),
    rest: Float64Array.from([
      ...json.bones.flatMap(numbersOfBone),
      ...slotList.flatMap((slot) => readColor(slot.color)),
    ]),
  };
  // "3.8.99" is parsed as 3.8; a file that names no version is read as version 4.
  const context = { skeleton, skip, isBefore4: Number.parseFloat(header.spine ?? '4') < 4 };
  const animations = Object.entries(json.animations ?? {}).map(
    ([name, animation]) => [name, readAnimation(name, animation, context)] as const,
  );
  return { data: { ...skeleton, animations: new Map(animations) }, skipped };
}

/**
 * A parent is looked for only among the bones before it, because `placeBones` goes through the
 * list once and needs the parent's matrix finished. A bone without a parent gets -1, where no
 * matrix lies, and so stands on the origin.
 */
function readBone(json: BoneJson, index: number, all: BoneJson[]): BoneData {
  return {
    name: json.name,
    parent: json.parent === undefined ? -1 : indexOfName(all.slice(0, index), json.parent),
    inherit: (json.inherit ?? json.transform ?? 'normal') as Inherit,
  };
}

/** In the order of `Bone`. */
function numbersOfBone(json: BoneJson): number[] {
  const { rotation = 0, x = 0, y = 0, scaleX = 1, scaleY = 1, shearX = 0, shearY = 0 } = json;
  return [rotation, x, y, scaleX, scaleY, shearX, shearY];
}

function readSlot(json: SlotJson, bones: readonly BoneData[], skip: (what: string) => void): SlotData {
  // The slot is still drawn, only without its dark colour.
  if (json.dark) skip('dark');
  return {
    name: json.name,
    bone: indexOfName(bones, json.bone),
    attachment: json.attachment ?? null,
    blendMode: blendModes[json.blend ?? ''] ?? 'normal',
  };
}

function skinsByName(skins: NonNullable<SkeletonJson['skins']>): [string, SkinJson][] {
  // In a list each skin carries its own name; otherwise the names are the keys.
  return Array.isArray(skins) ? skins.map((skin) => [skin.name, skin.attachments ?? {}]) : Object.entries(skins);
}

function readSkin(
  json: SkinJson,
  bones: readonly BoneData[],
  slots: readonly SlotData[],
  regions: ReadonlyMap<string, AtlasRegion>,
  skip: (what: string) => void,
): Skin {
  // Indexed by slot, with gaps where the skin has nothing for one, so lookups have to allow for
  // undefined.
  const skin: Map<string, Attachment>[] = [];
  for (const [slotName, attachments] of Object.entries(json)) {
    const slot = indexOfName(slots, slotName);
    skin[slot] = new Map();
    for (const [name, attachment] of Object.entries(attachments)) {
      const made = readAttachment(attachment, name, slots[slot].bone, regions, skip);
      // Weighted meshes bring bone numbers straight from the file. Checked here, they can't lead
      // `placeVertices` to a missing matrix in the middle of a frame.
      if (made?.bones.some((bone) => !bones[bone])) throw new Error(`"${name}" hangs on a bone that isn't there`);
      if (made) skin[slot].set(name, made);
    }
  }
  return skin;
}

function readAttachment(
  json: AttachmentJson,
  name: string,
  bone: number,
  regions: ReadonlyMap<string, AtlasRegion>,
  skip: (what: string) => void,
): Attachment | null {
  const type = json.type ?? 'region';
  const read = attachmentReaders[type];
  // The picture may be called something else than the attachment; in the skin it stays under
  // `name`, which slots and timelines refer to.
  const picture = json.path ?? json.name ?? name;
  const region = regions.get(picture);
  if (read && region) return read(json, bone, region);
  skip(read ? `picture ${picture}` : type);
  return null;
}
