import { FLAV_BASE, type Flavours, packedFrom, VOC_BASE } from './baseTables';
import { BANTER_CATS, FAMS, type LineFamilyLetter, type TalkTier, TONES } from './counts';
import { cutLists, cutTable, type Lang, type Lists, linesOf, type TierLists } from './layers';

/** By line id, the line that takes its place. */
export type Fixes = Record<string, string>;

export interface VoicePack {
  /** Whole lists. */
  ar?: Lists;
  en?: { fix?: Fixes; add?: Lists };
}

export interface FamilyOverlay {
  ar?: Partial<TierLists>;
  en?: { fix?: Fixes; add?: Partial<TierLists> };
}

export interface VoicePackN {
  vocative?: Partial<Record<Lang, string[]>>;
  flav?: Partial<Record<Lang, Partial<Record<TalkTier, Flavours>>>>;
  chips?: Partial<Record<Lang, Partial<TierLists>>>;
  narr?: FamilyOverlay;
  back?: FamilyOverlay;
}

export interface VoicePacks {
  f?: VoicePack;
  s?: VoicePack;
  x?: VoicePack;
  n?: VoicePackN;
}

// biome-ignore-start format: rows of ids
/** English lines that the packs reword. Their ids are part of the catalogue's history. */
const REWORDED = {
  s: `ss4 ss6 sb2 sb4 sb10 sb11 sm1 sm3 sm4 sm5 sm12 se3 se6 sw1 sw5 sw8 sk1 sk7 sh4 sh8
    sv1 sv2 sv3 sv4 sv5 sv7 st5 su1 su2 sp4 so2 so3 sl1 sl5 sa1 sa5 sc6 sq2 sq6 sy4 sy6 sn2 sn3 sn7 sj3
    sz4 sf1 sf4 sx4 sx6 s32 s41 s56 s59 s65 s68 s611 s74 s01 s03 s05 s14`,
  x: `xs1 xs3 xs4 xs5 xs6 xs8 xb1 xb2 xb5 xb6 xb7 xb13 xb14 xm1 xm6 xm8 xm10 xm11 xm12 xm14 xe3 xw3
    xk5 xk10 xh3 xv1 xv2 xv6 xv9 xu2 xu8 xo2 xo3 xc2 xc6 xc8 xc10 xn5 xj2 xj8 xi7 xi8 xf3 xf6 xx7
    x41 x43 x44 x45 x49 x56 x510 x64 x67 x68 x610 x611 x75 x78 x81 x83 x84 x810 x93 x94 x95 x01 x05 x07 x18`,
  n: 'nxa1 nxb1 nxb5 nxc2 nxd4 nxe1 nxg2 nxh2 nxk2 nxk4 nxl6 nxo1 nxo4',
  t: 'tse2 tsg5 tsi2 txe4 txi2 txi5 txi6',
};
// biome-ignore-end format: rows of ids

/** An id is its list's name, then the line's place. */
const fixesOf = (ids: string, listLength: number): Fixes =>
  Object.fromEntries(
    ids.split(/\s+/).flatMap(id => {
      const line = linesOf('en', id.slice(0, listLength))[Number(id.slice(listLength)) - 1];
      return line ? [[id, line]] : [];
    }),
  );

const tierPack = (tier: TalkTier, reworded = ''): VoicePack => ({
  ar: cutLists('ar', tier, '', BANTER_CATS[tier]),
  en: {
    ...(reworded && { fix: fixesOf(reworded, 2) }),
    add: cutLists('en', tier, '', BANTER_CATS[tier], category => [packedFrom('', category, tier)]),
  },
});

const familyOverlay = (family: LineFamilyLetter): FamilyOverlay => ({
  ar: cutTable(family, FAMS[family].cats).ar,
  en: {
    fix: fixesOf(REWORDED[family], 3),
    add: cutTable(family, FAMS[family].cats, (category, tier) => [
      packedFrom(family, category, tier),
    ]).en,
  },
});

const CHIPS = cutTable('u', TONES.join(''));

/** The voices that complete the catalogue: one pack per tier, and one for everything they share. */
export const DominoVoice: VoicePacks = {
  f: tierPack('f'),
  s: tierPack('s', REWORDED.s),
  x: tierPack('x', REWORDED.x),
  n: {
    vocative: VOC_BASE,
    flav: { en: { x: FLAV_BASE.en.x }, ar: FLAV_BASE.ar },
    chips: { ar: CHIPS.ar, en: { s: CHIPS.en.s, x: CHIPS.en.x } },
    narr: familyOverlay('n'),
    back: familyOverlay('t'),
  },
};
