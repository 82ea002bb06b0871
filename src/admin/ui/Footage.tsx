import { LoopingClip } from '../../effects/LoopingClip';

interface Props {
  source: string;
  isVideo: boolean;
  /** The name of what it belongs to. */
  name: string;
}

/** A picture, or a clip that plays again and again without a sound. */
export function Footage({ source, isVideo, name }: Props) {
  // biome-ignore lint/a11y/noRedundantAlt: the name alone could be that of a clip.
  if (!isVideo) return <img src={source} alt={`${name} picture`} />;
  return <LoopingClip key={source} src={source} aria-label={`${name} loop`} />;
}
