import type { RefObject } from 'preact';
import { useEffect, useMemo, useRef, useState } from 'preact/hooks';
import { liveWatcher } from '../../core/ui/liveWatcher';
import {
  type CardBorderId,
  type CardPresetId,
  type CardStyle,
  cardColors,
  presetTraits,
} from '../../domain/app/cardStyles';
import type { FxAsset } from '../../domain/app/fxAssets';
import { cssImageUrl } from '../../domain/base/links';
import { fnv1a } from '../../domain/base/seededRandom';
import { fxAsset } from '../../effects/fxAssets';
import { fxLayers } from '../../effects/fxLayers';
import { LoopingClip } from '../../effects/LoopingClip';
import './cardEffects.css';
import { type CardBolt, type CardSpark, makeBolts, makeSparks } from './overlayShapes';

interface Props {
  style: CardStyle;
  /** The match id, on which every random shape depends. */
  seed: number | string;
  /** Colours of the home and the away team. */
  c1?: string | null;
  c2?: string | null;
  /** A derby or special match, whose card has a border of its own. */
  rival?: boolean;
  /** The pick is locked. */
  armed?: boolean;
}

const CYCLE_SECONDS = 4.2;

const borderOf = ({ edge, border }: CardStyle, rival: boolean): CardBorderId => {
  if (!edge) return 'none';
  if (border !== 'auto') return border;
  return rival ? 'none' : 'spin';
};

/** Whether the card around the overlay is far from the screen. */
const useOutOfView = (overlay: RefObject<HTMLElement | null>, preset: CardPresetId): boolean => {
  const [isOut, setOut] = useState(false);
  // A new preset can bring a new overlay element, which then has to be observed.
  useEffect(() => {
    const card = overlay.current?.parentElement;
    return liveWatcher.watch(card, isNear => setOut(!isNear), '80px');
  }, [preset]);
  return isOut;
};

/** An uploaded picture for a layer; without one the style sheet's own is used. */
const ownPicture = (slot: 'gold' | 'frame') => {
  const asset = fxAsset(slot);
  return asset ? { '--picture': cssImageUrl(asset.url) } : undefined;
};

function ChargeLayer({ asset }: { asset: FxAsset }) {
  const style = { '--strength': String(asset.opacity ?? 1), mixBlendMode: asset.blend };
  return asset.kind === 'video' ? (
    <LoopingClip class="cfx-layer" src={asset.url} style={style} />
  ) : (
    <img class="cfx-layer" src={asset.url} style={style} alt="" />
  );
}

function Bolt({ bolt: { delay, paths } }: { bolt: CardBolt }) {
  return (
    <span class="cfx-bolt" data-scene="light" style={{ '--delay': `${delay}s` }}>
      <svg viewBox="0 0 100 100" preserveAspectRatio="none" aria-hidden="true">
        {paths.map(({ d, w }) => (
          <g key={d}>
            <path class="cfx-halo" d={d} stroke-width={3.4 * w + 0.6} />
            <path class="cfx-mid" d={d} stroke-width={1.3 * w + 0.2} />
            <path class="cfx-core" d={d} stroke-width={0.5 * w + 0.12} />
          </g>
        ))}
      </svg>
    </span>
  );
}

function Spark({ spark: { x, y, dx, dy, s, d, t, side } }: { spark: CardSpark }) {
  return (
    <i
      class="cfx-sp"
      style={{
        left: `${x}%`,
        top: `${y}%`,
        width: `${s}px`,
        height: `${s}px`,
        '--glow': side ? 'var(--c2)' : 'var(--c1)',
        '--dx': `${dx}px`,
        '--dy': `${dy}px`,
        '--d': `${d}s`,
        '--t': `${t}s`,
      }}
    />
  );
}

/** The effects that a styled match card wears. The style sheet moves them; no script runs for each frame. */
export function CardFx({ style, seed, c1, c2, rival = false, armed = true }: Props) {
  const { preset, intensity } = style;
  const overlay = useRef<HTMLDivElement>(null);
  const isOut = useOutOfView(overlay, preset);
  const hasBolts = style.bolt && armed;
  const bolts = useMemo(
    () => (hasBolts ? makeBolts(fnv1a(seed), intensity).bolts : []),
    [hasBolts, seed, intensity],
  );
  const sparks = useMemo(
    () => (style.sparks ? makeSparks(fnv1a(seed), intensity, preset) : []),
    [style.sparks, seed, intensity, preset],
  );
  if (preset === 'clean') return null;

  const border = borderOf(style, rival);
  const [first, second] = cardColors(style, c1, c2);
  const { cycle = CYCLE_SECONDS, wears = [] } = presetTraits(preset);
  const classes = ['cfx', `cfx-${preset}`, `i${intensity}`, `b-${border}`, isOut && 'cfx-off'];

  return (
    <div
      ref={overlay}
      class={classes.filter(Boolean).join(' ')}
      style={{ '--c1': first, '--c2': second, '--cyc': `${cycle}s` }}
      aria-hidden="true"
    >
      {wears.includes('nebula') && <span class="cfx-neb" />}
      {border !== 'none' && border !== 'corners' && <span class="cfx-edge" />}
      {border === 'double' && <span class="cfx-edge2" />}
      {border === 'corners' && <span class="cfx-corners" />}
      {border !== 'none' && <span class="cfx-inner" />}
      {wears.includes('foil') && <span class="cfx-foil" style={ownPicture('gold')} />}
      {wears.includes('sweep') && <span class="cfx-sweep" />}
      {wears.includes('charge') && <span class="cfx-charge" style={ownPicture('frame')} />}
      {wears.includes('charge') &&
        fxLayers('charge').map(asset => <ChargeLayer key={asset.url} asset={asset} />)}
      {wears.includes('charge') && <span class="cfx-glare" />}
      {style.flash && armed && <span class="cfx-flash" />}
      {hasBolts && <span class="cfx-hit" data-scene="light" />}
      {bolts.map(bolt => (
        <Bolt key={bolt.delay} bolt={bolt} />
      ))}
      {sparks.length > 0 && (
        <span class="cfx-sparks">
          {sparks.map(spark => (
            <Spark key={spark.id} spark={spark} />
          ))}
        </span>
      )}
    </div>
  );
}
