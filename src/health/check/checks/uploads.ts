/*
 * Each trial turns the chosen file into text, writes it, reads it back and passes only if the two
 * are identical. There are two ways to write: `tryPlace` puts the value at one path through the
 * probe and has the earlier value put back, while `tryStore` saves through a picture store and
 * clears its test id afterwards. Converters that the context brings along go first; otherwise the
 * app's own are loaded. The `run` of a check only says what to choose, and the work starts with
 * its `action`. Errors while converting, saving or reading are not turned into answers here but
 * reach the caller.
 */
import {
  CLUB_PICTURES,
  PLAYER_PICTURES,
  RIVALRY_PICTURES,
} from '../../../core/stores/picturePlaces';
import type { PicturePlace } from '../../../core/stores/pictureReads';
import { FOR_OWNER, fail, manual, pass } from '../answers';
import type { CheckAction, CheckAnswer, CheckContext, SystemCheckDef } from '../check';
import { withTestValues } from '../testValues';
import { tool } from '../tool';

/** Trials with a file that the person chooses, through the tools that the editors use. */

const pictures = tool(() => import('../../../photos/imageFile'));
const loading = tool(() => import('../../../photos/loadImage'));
const icons = tool(() => import('../../../photos/buildIconSet'));
const decoding = tool(() => import('../../../effects/sound/decodeFile'));
const clips = tool(() => import('../../../effects/sound/wavClip'));

/**
 * Serves both the player and the club trial, as each of them has a place of its own.
 */
const TEST_ID = '__check';
/** Rivalries have no underscores in their names. */
const TEST_RIVALRY = 'check-rivalry';
const TEST_NAME = 'System check';
const BANNER = { width: 960, height: 320 } as const;
/**
 * The answer of `trySound` says "first 3 s" in words, so the two have to change together.
 */
const CLIP_SECONDS = 3;
const ICON_GROUND = '#060d18';
/**
 * A mismatch is an ordinary answer and not an error; the clean-up runs after it as after a
 * success.
 */
const DIFFERENT = fail('saved, but what came back was different');

/**
 * Measures the stored text and not the picture itself: 30,720 characters are "30 KB".
 */
const sizeOf = (dataUrl: string): string => `${Math.round(dataUrl.length / 1024)} KB`;

const shown = (preview: string, detail: string): CheckAnswer => ({ ...pass(detail), preview });

/** Saves the data URL at a place of its own, compares what comes back, and puts back what was there. */
const tryPlace = (
  { services: { probe } }: CheckContext,
  path: string,
  value: string,
  detail: string,
  before: unknown = null,
): Promise<CheckAnswer> =>
  withTestValues(probe, [{ path, value, before }], async saved => {
    // A place that the page itself is watching would be answered before the database has seen the value.
    await saved;
    return (await probe.get(path)) === value ? shown(value, detail) : DIFFERENT;
  });

/**
 * The part that the three picture stores have in common here. Saving is left out because `setBlob`
 * differs: players and clubs take an id with a name, rivalries a bare id.
 */
interface PictureStore {
  fetchBlobs(ids: string[]): Promise<Readonly<Record<string, string>>>;
  clear(id: string): Promise<void>;
}

/**
 * `save` has to write `picture` under `id` itself: reading back, comparing and clearing all rely
 * on these two fields.
 */
interface StoreTrial {
  store: PictureStore;
  place: PicturePlace;
  id: string;
  picture: string;
  save(): Promise<void>;
  detail: string;
}

/** The same, but through the store that the editors use. */
const tryStore = async (
  { services: { probe } }: CheckContext,
  { store, place, id, picture, save, detail }: StoreTrial,
): Promise<CheckAnswer> => {
  // Arranged before the save and for both areas of the place, so there is no moment in which the
  // picture is stored and nothing is arranged for it. A probe without `leave` gives undefined
  // here, which is skipped later.
  const left = [place.index, place.pictures].map(area => probe.leave?.(`${area}/${id}`, null));
  const work = async (): Promise<CheckAnswer> => {
    await save();
    const { [id]: saved } = await store.fetchBlobs([id]);
    return saved === picture ? shown(picture, detail) : DIFFERENT;
  };
  // Success and failure both become a value, so the removal below runs in either case: a save that
  // failed halfway may have left something behind.
  const outcome = await work().then(
    answer => ({ answer }),
    (error: unknown) => ({ error }),
  );
  // A failed removal becomes false instead of an error, as it would otherwise hide the error of
  // the save.
  const isCleared = await store.clear(id).then(
    () => true,
    () => false,
  );
  // Taken back only once the picture is gone; if the removal failed, the arrangement stays in
  // force for what is left.
  if (isCleared) for (const takeBack of left) takeBack?.();
  if ('error' in outcome) throw outcome.error;
  // A picture that stays behind outweighs even a perfect round trip, so the good answer is dropped
  // for a failure.
  return isCleared
    ? outcome.answer
    : fail(`${id}: the test picture could not be removed`, 'Try again: it is then removed too.');
};

const toWebp = async (ctx: CheckContext, file: File): Promise<string> =>
  ctx.imageToWebp ? ctx.imageToWebp(file) : (await pictures()).fileToStarImage(file, false);

/**
 * The one trial that passes on a `before`: the path belongs to the person's name, so what is there
 * has to return afterwards.
 */
const tryAvatar = async (ctx: CheckContext, file: File): Promise<CheckAnswer> => {
  const avatar = ctx.imageToWebp
    ? await ctx.imageToWebp(file)
    : await (await pictures()).fileToAvatar(file);
  const path = `app_data/profileblobs/${ctx.name}`;
  // If the person's own picture can't be read, this throws before anything is written: it couldn't be put back.
  const before = await ctx.services.probe.get(path);
  return tryPlace(ctx, path, avatar, `${sizeOf(avatar)} avatar saved and read back`, before);
};

/**
 * The picture is converted before `tryStore` begins, so a file that can't be read as a picture
 * fails with nothing written.
 */
const tryPlayerPhoto = async (ctx: CheckContext, file: File): Promise<CheckAnswer> => {
  const { playerPhotos } = ctx.services;
  const picture = await toWebp(ctx, file);
  return tryStore(ctx, {
    store: playerPhotos,
    place: PLAYER_PICTURES,
    id: TEST_ID,
    picture,
    save: () => playerPhotos.setBlob({ id: TEST_ID, name: TEST_NAME }, picture, ctx.name),
    detail: `converted to WebP (${sizeOf(picture)}), saved, read back, removed`,
  });
};

/**
 * The converter gets the target size along with the file, and the answer names the same two
 * numbers.
 */
const tryBanner = async (ctx: CheckContext, file: File): Promise<CheckAnswer> => {
  const { clubArt } = ctx.services;
  const { width, height } = BANNER;
  const frame = ctx.imageToFrame ?? (await pictures()).fileToFrameWebp;
  const picture = await frame(file, width, height);
  return tryStore(ctx, {
    store: clubArt,
    place: CLUB_PICTURES,
    id: TEST_ID,
    picture,
    save: () => clubArt.setBlob({ id: TEST_ID, name: TEST_NAME }, picture, ctx.name),
    detail: `${width}×${height} WebP (${sizeOf(picture)}), saved, read back, removed`,
  });
};

const tryRivalry = async (ctx: CheckContext, file: File): Promise<CheckAnswer> => {
  const { rivalryMedia } = ctx.services;
  const picture = await toWebp(ctx, file);
  return tryStore(ctx, {
    store: rivalryMedia,
    place: RIVALRY_PICTURES,
    id: TEST_RIVALRY,
    picture,
    save: () => rivalryMedia.setBlob(TEST_RIVALRY, picture, ctx.name),
    detail: `saved (${sizeOf(picture)}), read back, removed`,
  });
};

const trySound = async (ctx: CheckContext, file: File): Promise<CheckAnswer> => {
  const decode = ctx.decodeAudio ?? (await decoding()).decodeFile;
  const { encodeWav, trimClip } = await clips();
  const { mono, rate } = await decode(file);
  const seconds = mono.length / rate;
  // The length is samples divided by rate: 441,000 samples at 44,100 are 10 s, of which 3 are
  // kept. A sound of 1.5 s is kept whole, as the end of the clip may not lie beyond the sound.
  const clip = encodeWav(trimClip(mono, rate, 0, Math.min(CLIP_SECONDS, seconds), 1));
  return tryPlace(
    ctx,
    'app_data/sounds/__check',
    clip,
    `decoded ${seconds.toFixed(1)} s, first 3 s saved as a ${sizeOf(clip)} clip, read back, removed`,
  );
};

const tryLogo = async (ctx: CheckContext, file: File): Promise<CheckAnswer> => {
  const logo = await (await loading()).fileToDataUrl(file);
  const build = ctx.buildIcons ?? (await icons()).buildIconSet;
  // Only this icon goes to the database; for the other sizes the trial shows no more than that
  // building them raised no error.
  const { i192: icon = '' } = await build(logo, ICON_GROUND);
  return tryPlace(
    ctx,
    'app_data/brandicons/__check',
    icon,
    '6 icon sizes built, one saved, read back, removed',
  );
};

const BY_HAND = { group: 'Try by hand' } as const;

/**
 * Shared by the five picture trials, which differ only in `run`; the sound trial has an action of
 * its own.
 */
const withPicture = (run: CheckAction['run']): CheckAction => ({
  label: 'Choose a picture to test',
  accept: 'image/*',
  run,
});

/**
 * The admin passes whatever the roles are. Someone with only the role "photo" gets the player and
 * banner trials, but not the rivalry one.
 */
const forRole = (role: string, skipWhy: string): Pick<SystemCheckDef, 'when' | 'skipWhy'> => ({
  when: ({ isAdmin, roles }) => isAdmin || roles.includes(role),
  skipWhy,
});
const FOR_PHOTO = forRole('photo', 'Photo editors and the admin.');

export default [
  {
    ...BY_HAND,
    id: 'uploadAvatar',
    label: 'Upload a profile photo',
    // No role is asked for here, unlike in the trials for editors below.
    run: () =>
      manual(
        'Choose any picture: it is shrunk to a small round avatar, saved to a test spot, read back and removed (your real avatar is not touched).',
      ),
    action: withPicture(tryAvatar),
  },
  {
    ...BY_HAND,
    ...FOR_PHOTO,
    id: 'upload',
    label: 'Upload a player photo',
    run: () =>
      manual(
        'Choose any picture: it is converted, saved like a real player photo, read back and removed.',
      ),
    action: withPicture(tryPlayerPhoto),
  },
  {
    ...BY_HAND,
    ...FOR_PHOTO,
    id: 'uploadBanner',
    label: 'Upload a club banner',
    run: () => manual('Choose a wide picture to test the banner save.'),
    action: withPicture(tryBanner),
  },
  {
    ...BY_HAND,
    ...forRole('rivalry', 'Rivalry editors and the admin.'),
    id: 'uploadRivalry',
    label: 'Upload a rivalry picture',
    run: () => manual('Choose a picture to test the rivalry save.'),
    action: withPicture(tryRivalry),
  },
  {
    ...BY_HAND,
    ...FOR_OWNER,
    id: 'uploadSound',
    label: 'Upload a sound',
    run: () =>
      manual(
        'Choose a sound file (mp3, wav, m4a): it is decoded, shrunk, saved, read back and removed.',
      ),
    action: { label: 'Choose a sound to test', accept: 'audio/*', run: trySound },
  },
  {
    ...BY_HAND,
    ...FOR_OWNER,
    id: 'uploadLogo',
    label: 'Upload a logo',
    run: () =>
      manual(
        'Choose a logo picture: the phone icons are built and one is saved, read back and removed (your real logo is not touched).',
      ),
    action: withPicture(tryLogo),
  },
] satisfies SystemCheckDef[];
