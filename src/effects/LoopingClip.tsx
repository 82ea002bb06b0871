import type { JSX } from 'preact';
import { useEffect, useRef } from 'preact/hooks';
import { type GraphicsState, graphics, onGraphicsChange } from './graphics';

type Props = Omit<JSX.IntrinsicElements['video'], 'ref' | 'autoplay' | 'loop' | 'muted'>;

/** A clip that plays again and again without a sound; whoever wants less motion sees its first picture. */
export function LoopingClip(props: Props) {
  const clip = useRef<HTMLVideoElement>(null);
  useEffect(() => {
    const follow = ({ caps }: GraphicsState): void => {
      // A browser that saves power refuses to play it.
      if (caps.motion) clip.current?.play().catch(() => {});
      else clip.current?.pause();
    };
    return onGraphicsChange(follow);
  }, []);
  return <video ref={clip} autoplay={graphics().caps.motion} loop muted playsInline {...props} />;
}
