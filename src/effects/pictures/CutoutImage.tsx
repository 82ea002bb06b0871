import type { ComponentChildren } from 'preact';
import { useEffect, useState } from 'preact/hooks';
import { cutoutCache, cutoutPicture } from './cutOut';

interface Props {
  src: string;
  className?: string;
  /** Shown when the picture can't be cut out, and while it is being cut unless `pending` is given. */
  fallback?: ComponentChildren;
  pending?: ComponentChildren;
}

/** A player's picture without its backdrop. */
export function CutoutImage({ src, className, fallback = null, pending }: Props) {
  const [answer, setAnswer] = useState<{ src: string; link: string | null }>();
  useEffect(() => {
    let isCurrent = true;
    cutoutPicture(src).then(link => isCurrent && setAnswer({ src, link }));
    return () => {
      isCurrent = false;
    };
  }, [src]);

  const link = answer?.src === src ? answer.link : cutoutCache.get(src);
  if (link) return <img class={className} src={link} alt="" />;
  return <>{link === undefined && pending !== undefined ? pending : fallback}</>;
}
