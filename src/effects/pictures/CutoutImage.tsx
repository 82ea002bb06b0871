import type { ComponentChildren } from 'preact';
import { loadExtra } from '../../core/loading/loadExtra';
import { useLoaded } from '../../core/page/useLoaded';
import { cutoutCache } from './cutoutCache';

const cutOut = async (src: string): Promise<string | null> => {
  const scissors = await loadExtra(() => import('./cutOut'));
  return scissors ? scissors.cutoutPicture(src) : null;
};

interface Props {
  src: string;
  className?: string;
  /** Shown when the picture can't be cut out, and while it is being cut unless `pending` is given. */
  fallback?: ComponentChildren;
  pending?: ComponentChildren;
}

/** A player's picture without its backdrop. */
export function CutoutImage({ src, className, fallback = null, pending }: Props) {
  const { value: link = cutoutCache.get(src) } = useLoaded(() => cutOut(src), [src]);
  if (link) return <img class={className} src={link} alt="" />;
  return <>{link === undefined && pending !== undefined ? pending : fallback}</>;
}
