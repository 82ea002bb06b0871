import * as seal from '../../../../card/effects/seal';
import * as liveWatcher from '../../../../core/ui/liveWatcher';
import * as graphicsLevels from '../../../../effects/graphicsLevels';
import * as shatter from '../../../../effects/scene/shatter';
import * as charge from '../../../../effects/sound/charge';
import { broken } from '../../broken';

const { playSeal } = seal;
const { createLiveWatcher } = liveWatcher;
const { capsFor, detectGfxLevel, GFX_PRESETS } = graphicsLevels;

export default [
  broken('lockFxCleanup', 'it plays where nothing can be drawn', shatter, 'canShatter', () => true),
  broken('gfxPresets', 'the wish for less motion is ignored', graphicsLevels, 'capsFor', level =>
    capsFor(level),
  ),
  broken(
    'gfxPresets',
    'the device overrules the choice',
    graphicsLevels,
    'chooseGfxLevel',
    (_, info) => detectGfxLevel(info),
  ),
  broken('gfxPresets', 'every device is strong', graphicsLevels, 'detectGfxLevel', () => 'high'),
  broken('specialCharge', 'a pause fills it', charge, 'chargeLevelStep', (level, seconds, isHeld) =>
    Math.min(1, level + (isHeld ? seconds / 2.4 : -seconds / 7)),
  ),
  broken('specialCharge', 'the hum keeps its pitch', charge, 'humCutoff', () => 700),
  broken('specialCharge', 'Medium gets the small scene', graphicsLevels, 'GFX_PRESETS', {
    ...GFX_PRESETS,
    medium: GFX_PRESETS.low,
  }),
  broken('cardsOffScreen', 'every card counts as seen', liveWatcher, 'createLiveWatcher', () =>
    createLiveWatcher(null),
  ),
  broken('cardSeal', 'a card is sealed in silence', seal, 'playSeal', (card, options) =>
    playSeal(card, { ...options, sound: () => {} }),
  ),
  broken(
    'cardSeal',
    'it moves against the wish for less motion',
    seal,
    'playSeal',
    (card, options) => playSeal(card, { ...options, caps: GFX_PRESETS.high }),
  ),
];
