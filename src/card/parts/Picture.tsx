import { OptionalPicture } from '../../core/ui/OptionalPicture';
import { useArt } from './useArt';

/** A picture from another site, for looks only. */
export function Picture({ src, className }: { src: string; className?: string }) {
  return <OptionalPicture key={src} class={className} loading="eager" src={useArt(src)} />;
}
