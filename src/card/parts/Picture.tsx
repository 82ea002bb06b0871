import { hideBroken } from './hideBroken';

/** A picture from another site, for looks only. */
export function Picture({ src, className }: { src: string; className?: string }) {
  return (
    <img
      key={src}
      class={className}
      loading="lazy"
      referrerPolicy="no-referrer"
      src={src}
      alt=""
      onError={hideBroken}
    />
  );
}
