import { boltsAt, type VisibleBolt } from './boltSchedule';
import { createBloom, drawBolts } from './drawBolts';
import { type CorePatterns, drawCore, drawThread } from './drawCore';
import { drawGloss } from './drawGloss';
import { drawImpacts, drawStrain } from './drawGlows';
import { drawPuffs, drawSparks } from './drawParticles';
import { createShardPainter } from './drawShards';
import type { SceneState } from './sceneState';
import { createSurface, type Surface } from './surface';
import { coreAt, openAt, strainAt, T } from './timeline';

/** What glows has no sharp edges: it is drawn small and the browser stretches it. */
const SOFT_RATIO = 1 / 3;
const CLOUDY_RATIO = 1 / 4;
/** What still flies when the scene ends has faded by then. */
const FAREWELL_MS = 180;

/** One canvas of the scene. While it has nothing to show it is left alone. */
interface Layer {
  readonly surface: Surface;
  isLit(t: number, bolts: readonly VisibleBolt[]): boolean;
  draw(t: number, bolts: readonly VisibleBolt[]): void;
  isBlank?: boolean;
}

const paint = (layer: Layer, t: number, bolts: readonly VisibleBolt[]): void => {
  const isLit = layer.isLit(t, bolts);
  if (!isLit && layer.isBlank) return;
  layer.isBlank = !isLit;
  layer.surface.clear();
  if (isLit) layer.draw(t, bolts);
};

interface SceneCanvases {
  /** Behind the halves. */
  readonly under: HTMLCanvasElement;
  /** Before them, the lowest first. */
  readonly over: readonly HTMLCanvasElement[];
  draw(t: number): void;
}

export const createCanvases = (scene: SceneState, ratio: number): SceneCanvases => {
  const patterns: CorePatterns = new Map();
  const core: Layer = {
    surface: createSurface(scene, CLOUDY_RATIO),
    isLit: t => coreAt(t) >= 0.01,
    draw: t => drawCore(core.surface, scene, patterns, t),
  };

  const haze: Layer = {
    surface: createSurface(scene, CLOUDY_RATIO),
    isLit: t => scene.particles.puffs.length > 0 || openAt(scene, t) > 0,
    draw(t) {
      drawGloss(haze.surface, scene, t);
      drawPuffs(haze.surface, scene.particles.puffs);
      haze.surface.feather();
    },
  };

  const shardSurface = createSurface(scene, ratio);
  const drawShards = createShardPainter(shardSurface, scene);
  const shards: Layer = {
    surface: shardSurface,
    isLit: () => scene.particles.shards.length > 0,
    draw: () => drawShards(scene.particles.shards),
  };

  const light: Layer = {
    surface: createSurface(scene, ratio),
    isLit: (t, bolts) => bolts.length + scene.particles.sparks.length > 0 || coreAt(t) >= 0.01,
    draw(t, bolts) {
      drawThread(light.surface, scene, t);
      drawBolts(light.surface, bolts, scene.scale);
      drawSparks(light.surface, scene.particles.sparks);
      if (bolts.length) light.surface.feather();
    },
  };

  const drawBloom = createBloom(scene);
  const glow: Layer = {
    surface: createSurface(scene, SOFT_RATIO),
    // The light of each blow fades before its ring does.
    isLit: (t, bolts) => bolts.length + scene.particles.rings.length > 0 || strainAt(t) > 0,
    draw(t, bolts) {
      drawStrain(glow.surface, scene, t);
      drawBloom(glow.surface, bolts);
      drawImpacts(glow.surface, scene, t);
      glow.surface.feather();
    },
  };

  for (const { surface } of [light, glow]) surface.canvas.classList.add('shx-light');
  const over = [haze, shards, light, glow];
  return {
    under: core.surface.canvas,
    over: over.map(({ surface }) => surface.canvas),
    draw(t) {
      const bolts = boltsAt(scene.bolts, scene.boltShapes, scene.seed, t);
      for (const layer of [core, ...over]) paint(layer, t, bolts);
      if (t < T.end - FAREWELL_MS) return;
      const left = String((T.end - t) / FAREWELL_MS);
      for (const { surface } of over) surface.canvas.style.opacity = left;
    },
  };
};
