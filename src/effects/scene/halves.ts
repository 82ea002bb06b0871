import { edgeStrokes, lighten, rgbaText, WHITE } from './color';
import type { CrackStroke } from './lightning';
import { crackShownAt, emphasisOf, type SceneState } from './sceneState';
import { halfPolygon, type Point, type Polyline, type SideSign, seamXAt } from './seam';
import { type Pose, strikePoses } from './stillCard';
import { makeCanvas } from './textures';
import {
  afterglowAt,
  clamp01,
  crackFadeAt,
  easeOutCubic,
  flashAt,
  openAt,
  poseAt,
  T,
} from './timeline';

interface Crack {
  readonly line: SVGPathElement;
  readonly shadow: SVGPathElement;
  shown: number;
}

/**
 * One half of the torn card. Each part is a layer that the browser paints once and then only moves and
 * fades; the cracks are painted anew while they grow.
 */
export interface ShatterHalf {
  readonly side: SideSign;
  readonly half: HTMLElement;
  readonly tint: SVGSVGElement;
  readonly flash: SVGSVGElement;
  readonly edge: SVGSVGElement;
  readonly hair: SVGSVGElement;
  readonly cracks: readonly Crack[];
}

/** How far the light round the card reaches. */
const HALO_PX = 24;

const BLURS = [7, 2.2, 0.5] as const;
const blurFor = (blur: number): number | undefined =>
  blur > 0 ? (BLURS.find(step => blur >= step) ?? 0.5) : undefined;

const shape = <Tag extends keyof SVGElementTagNameMap>(
  tag: Tag,
  attributes: Record<string, string | number>,
  children: readonly Element[] = [],
): SVGElementTagNameMap[Tag] => {
  const element = document.createElementNS('http://www.w3.org/2000/svg', tag);
  for (const [name, value] of Object.entries(attributes)) element.setAttribute(name, String(value));
  element.append(...children);
  return element;
};

const pathText = (line: Polyline): string =>
  `M${line.map(([x, y]) => `${x.toFixed(1)} ${y.toFixed(1)}`).join('L')}`;

/** A copied clip would load anew and start over, so the copy shows the picture of this moment. */
const freezeClips = (card: HTMLElement, clone: HTMLElement): void => {
  const clips = card.querySelectorAll('video');
  clone.querySelectorAll('video').forEach((copy, place) => {
    const clip = clips[place]!;
    const still = makeCanvas(clip.videoWidth, clip.videoHeight);
    still.className = copy.className;
    still.style.cssText = copy.style.cssText;
    if (clip.videoWidth) still.getContext('2d')?.drawImage(clip, 0, 0);
    copy.replaceWith(still);
  });
};

/** A copy that looks as the card does at this moment, with the sheet that it needs for that. */
const cloneCard = (
  card: HTMLElement,
  { w, h }: SceneState,
  poses: readonly Pose[],
): HTMLElement[] => {
  const clone = card.cloneNode(true) as HTMLElement;
  const sheet = document.createElement('style');
  sheet.textContent = strikePoses(clone, poses);
  clone.removeAttribute('id');
  for (const part of [clone, ...clone.querySelectorAll('[data-testid]')]) {
    part.removeAttribute('data-testid');
  }
  clone.setAttribute('inert', '');
  clone.classList.add('shx-clone');
  Object.assign(clone.style, { width: `${w}px`, height: `${h}px`, visibility: 'visible' });
  // Nothing can point at the copy, but what the pointer has lit stays lit.
  clone.classList.toggle('charging', card.matches(':hover, .charging'));
  freezeClips(card, clone);
  return [sheet, clone];
};

type Stop = readonly [place: number, color: string];

/** Light that spreads from the middle of the seam; `across` and `down` are shares of the card. */
const seamLight = (
  { w, h, seam }: SceneState,
  id: string,
  [across, down]: Point,
  stops: readonly Stop[],
): Element =>
  shape(
    'radialGradient',
    {
      id,
      gradientUnits: 'userSpaceOnUse',
      cx: 0,
      cy: 0,
      r: 1,
      gradientTransform: `translate(${seamXAt(seam, h / 2).toFixed(1)} ${h / 2}) scale(${across * w} ${down * h})`,
    },
    stops.map(([offset, color]) => shape('stop', { offset, 'stop-color': color })),
  );

const buildTint = (scene: SceneState, side: SideSign, id: string, outline: string): Element[] => {
  const { color } = side < 0 ? scene.home : scene.away;
  const light = seamLight(
    scene,
    `${id}-tint`,
    [0.7, 0.9],
    [
      [0, rgbaText(lighten(color, 0.2), 0.95)],
      [0.45, rgbaText(color, 0.35)],
      [0.75, rgbaText(color, 0)],
    ],
  );
  return [light, shape('path', { d: outline, fill: `url(#${id}-tint)` })];
};

/** White where the lightning strikes, the club's own colour further out. */
const buildFlash = (scene: SceneState, side: SideSign, id: string): Element[] => {
  const { w: width, h: height, radius: rx } = scene;
  const { color } = side < 0 ? scene.home : scene.away;
  const light = seamLight(
    scene,
    `${id}-flash`,
    [0.8, 1.1],
    [
      [0, rgbaText(WHITE)],
      [0.3, rgbaText(lighten(color, 0.75), 0.95)],
      [0.7, rgbaText(lighten(color, 0.3), 0.75)],
      [1, rgbaText(color, 0.5)],
    ],
  );
  const card = { width, height, rx, fill: `url(#${id}-flash)`, 'clip-path': `url(#${id})` };
  return [light, shape('rect', card)];
};

const buildEdge = (scene: SceneState, side: SideSign, id: string): Element[] => {
  const { color, material } = side < 0 ? scene.home : scene.away;
  const xs = scene.seam.map(([x]) => x);
  const left = Math.min(...xs) - 40 * scene.scale;
  const region = {
    filterUnits: 'userSpaceOnUse',
    x: left,
    y: '-5%',
    width: Math.max(...xs) + 40 * scene.scale - left,
    height: '110%',
  };
  const filters = BLURS.map(blur =>
    shape('filter', { id: `${id}-${blur}`, ...region }, [
      shape('feGaussianBlur', { stdDeviation: blur }),
    ]),
  );
  const d = pathText(scene.seam);
  const strokes = edgeStrokes(material, color).map(([width, stroke, blur, opacity]) => {
    const step = blurFor(blur);
    return shape('path', {
      d,
      fill: 'none',
      stroke: rgbaText(stroke),
      'stroke-width': width * scene.scale * 0.9,
      'stroke-linejoin': 'round',
      'stroke-linecap': 'round',
      opacity,
      ...(step && { filter: `url(#${id}-${step})` }),
    });
  });
  return [...filters, shape('g', { 'clip-path': `url(#${id})` }, strokes)];
};

const buildCrack = ({ pts, w, a }: CrackStroke): Crack => {
  const common = {
    d: pathText(pts),
    fill: 'none',
    pathLength: 1,
    'stroke-dasharray': 1,
    'stroke-dashoffset': 1,
  };
  return {
    shadow: shape('path', {
      ...common,
      stroke: 'rgba(0,0,0,.55)',
      'stroke-width': 1.6 * w,
      transform: 'translate(.7 .9)',
    }),
    line: shape('path', {
      ...common,
      stroke: `rgba(255,255,255,${a.toFixed(3)})`,
      'stroke-width': w,
    }),
    shown: 0,
  };
};

export const buildHalf = (
  original: HTMLElement,
  scene: SceneState,
  side: SideSign,
  poses: readonly Pose[],
): ShatterHalf => {
  const { w, h, seam } = scene;
  const outline = `${pathText(halfPolygon(seam, w, h, side))}Z`;
  const id = `shx-${scene.seed}-${side < 0 ? 'home' : 'away'}`;
  const drawing = (name: string, children: readonly Element[]): SVGSVGElement =>
    shape('svg', { class: `shx-lines ${name}`, width: w, height: h }, children);

  const picture = Object.assign(document.createElement('div'), { className: 'shx-picture' });
  const withHalo = halfPolygon(seam, w, h, side, HALO_PX);
  picture.style.clipPath = `path('${pathText(withHalo)}Z')`;
  picture.append(...cloneCard(original, scene, poses));

  const tint = drawing('shx-tint', buildTint(scene, side, id, outline));
  const edge = drawing('shx-edge', [
    shape('clipPath', { id }, [shape('path', { d: outline })]),
    ...buildEdge(scene, side, id),
  ]);
  const flash = drawing('shx-flash', buildFlash(scene, side, id));
  const cracks = scene.cracks[side < 0 ? 'home' : 'away'].map(buildCrack);
  const hair = drawing(
    'shx-hair',
    cracks.flatMap(({ shadow, line }) => [shadow, line]),
  );

  const half = Object.assign(document.createElement('div'), { className: 'shx-half' });
  half.style.transformOrigin = side < 0 ? '0% 50%' : '100% 50%';
  half.append(picture, tint, edge, hair, flash);
  return { side, half, tint, flash, edge, hair, cracks };
};

const showCracks = (cracks: readonly Crack[], t: number): void => {
  cracks.forEach((crack, index) => {
    const shown = crackShownAt(t, index);
    if (shown === crack.shown) return;
    crack.shown = shown;
    const offset = String(1 - shown);
    crack.line.setAttribute('stroke-dashoffset', offset);
    crack.shadow.setAttribute('stroke-dashoffset', offset);
  });
};

/** Puts a half where it belongs at `t`. */
export const moveHalf = (scene: SceneState, parts: ShatterHalf, t: number): void => {
  const { side, half, tint, flash, edge, hair, cracks } = parts;
  const { x, y, degrees } = poseAt(scene, side, t);
  half.style.transform = `translate(${x}px, ${y}px) rotate(${degrees}deg)`;

  const open = openAt(scene, t);
  const charge = t < T.strike ? 0.3 * easeOutCubic(t / T.strike) : 0;
  const lines = clamp01(crackFadeAt(t) * (0.85 + 0.15 * Math.sin(t / 60)));
  hair.style.opacity = String(lines);
  edge.style.opacity = String(lines * clamp01(0.25 + 0.9 * open + charge));
  const glow = 0.05 + 0.3 * emphasisOf(scene, side) * (open + (t >= T.hit ? 0.7 : 0));
  tint.style.opacity = String(clamp01(glow * afterglowAt(t)));
  flash.style.opacity = String(Math.min(1, flashAt(t)));
  showCracks(cracks, t);
};
