/*
 * Follows a club's star through the three steps that can change its picture: the editors' pick for
 * the club, the decision about the player, and the match with the squad. Each step takes the stars
 * and returns new ones, so the tests call them separately. The two key functions are checked
 * against the same data, as they tell which stored pictures those steps need.
 */
import { describe, expect, test } from 'vitest';
import {
  applyPhotoOverrides,
  applyStarPicks,
  findSquadPlayer,
  matchStarsToSquads,
  replacedBlobKeys,
  replacedBlobKeysBySquad,
  type StarPicks,
} from './stars';

const PICTURE = 'data:image/png;base64,AAAA';
const star = (name: string) => ({ name, goals: 3, photo: `https://a.test/${name[0]}.png` });
/**
 * Team 800 stands for a national side, whose photos are kept apart from the clubs'.
 */
const NATIONAL = new Set(['800']);

describe('picks of the editors', () => {
  const stars = { 57: star('Tom Arden'), 61: star('Ivo Lund'), 800: star('Tom Arden') };

  test('a hidden star is gone, a replaced one has its new picture', () => {
    const picks = {
      57: { status: 'replaced', blob: true, name: 'Sam Reed' },
      61: { status: 'hidden' },
    } as const;
    // In this step stored pictures are looked up by team id; the later steps use the key of the
    // player's entry.
    const shown = applyStarPicks(stars, picks, { 57: PICTURE }, NATIONAL);
    expect(shown[57]).toEqual({ name: 'Sam Reed', goals: 3, photo: PICTURE, trusted: true });
    expect(shown[61]).toBeUndefined();
    // Without its picture the whole pick is skipped, so not even the new name Sam Reed appears.
    expect(applyStarPicks(stars, picks, {}, NATIONAL)[57]).toEqual(stars[57]); // not loaded yet
  });

  test("a new picture also goes to the player's other clubs, never to the national team", () => {
    // The accent in the name of 64 must not hinder the match with 57.
    const two = { ...stars, 64: star('Tóm Arden'), 70: star('محمد') };
    const picks: StarPicks = {
      57: { status: 'replaced', url: 'https://a.test/new.png', name: 'Tom Arden' },
    };
    const shown = applyStarPicks(two, picks, {}, NATIONAL);
    expect(shown[64]).toMatchObject({ photo: 'https://a.test/new.png', trusted: true });
    expect(shown[800]).toEqual(stars[800]);
  });

  test('names without a letter from a to z are never taken as the same', () => {
    const arabic = { 1: star('محمد'), 2: star('أحمد') };
    const picks: StarPicks = {
      1: { status: 'replaced', url: 'https://a.test/new.png', name: 'محمد' },
    };
    // Such names have an empty key, and two empty keys would otherwise match and hand one player's
    // photo to another.
    expect(applyStarPicks(arabic, picks, {})[2]).toEqual(arabic[2]);
  });
});

test('the decision about a player reaches the star of the same side that has no pick', () => {
  const stars = { 57: star('Tom Arden'), 61: star('Tom Arden'), 800: star('Tom Arden') };
  const index = { 7: { status: 'replaced', blob: true, name: 'Tom Arden' } } as const;
  // An approved pick is enough to keep team 61 out of this step, so only 57 changes: 800 is
  // national and the entry is not.
  const picks = { 61: { status: 'approved' } } as const;
  const shown = applyPhotoOverrides(stars, picks, index, { 7: PICTURE }, NATIONAL);
  expect(shown).toEqual({ ...stars, 57: { ...stars[57], photo: PICTURE, trusted: true } });
  expect(replacedBlobKeys(stars, picks, index, NATIONAL)).toEqual(['7']);
});

describe('a better picture through the squad', () => {
  const stars = { 57: star('Tom Arden') };
  const thomas = { id: 7, name: 'Thomas Arden', photo: 'https://a.test/thomas.png' };

  // Ian differs in the first letter, so Thomas is the only fit. Ted shares the T, and two
  // candidates count as none. A full match is tried before either rule.
  test.each([
    ['the only Arden with a T', [thomas, { id: 8, name: 'Ian Arden' }], 7],
    ['two of them', [thomas, { id: 8, name: 'Ted Arden' }], undefined],
    ['the full name wins', [thomas, { id: 8, name: 'Tom Ardén' }], 8],
  ])('%s', (_, squad, id) => {
    expect(findSquadPlayer('Tom Arden', squad)?.id).toBe(id);
  });

  test('the former picture is kept beside the new one', () => {
    // The squad photo is neither a stored picture nor a league PNG, hence trusted false.
    const shown = matchStarsToSquads(stars, {}, { 57: [thomas] }, {}, {}, {});
    expect(shown[57]).toEqual({
      ...stars[57],
      photo: thomas.photo,
      alt: stars[57].photo,
      trusted: false,
    });
  });

  test('a photo that may not be shown changes nothing, a hidden player has no star', () => {
    // The extra photo takes the place of the player's own before the check, so its refusal leaves
    // the star as it was, without alt.
    const extra = { 7: { photo: 'https://upload.wikimedia.org/x.png' } };
    expect(matchStarsToSquads(stars, {}, { 57: [thomas] }, extra, {}, {})).toEqual(stars);
    const index = { 7: { status: 'hidden' } } as const;
    expect(matchStarsToSquads(stars, {}, { 57: [thomas] }, {}, index, {})).toEqual({});
  });

  test('stored pictures are asked for by the squad player', () => {
    // The key comes from the entry of squad player 7, though the star itself bears only the name
    // Tom Arden.
    const index = { 7: { status: 'replaced', blob: true } } as const;
    expect(replacedBlobKeysBySquad(stars, {}, { 57: [thomas] }, index)).toEqual(['7']);
  });
});
