import { hideBroken } from './hideBroken';
import { useArt } from './useArt';

/** A picture from another site, for looks only. */
export function Picture({ src, className }: { src: string; className?: string }) {
  const picture = useArt(src);
  if (!picture) return null;
  return (
    <img
      key={src}
      class={className}
      referrerPolicy="no-referrer"
      src={picture}
      alt=""
      onError={hideBroken}
    />
  );
}
