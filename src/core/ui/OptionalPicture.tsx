import { useState } from 'preact/hooks';

interface Props {
  src?: string | null;
  alt?: string;
  class?: string;
  width?: number;
  height?: number;
}

/** A picture that nobody has to see: one that can't be had leaves no gap. */
export function OptionalPicture({ src, alt = '', ...rest }: Props) {
  const [failed, setFailed] = useState<string>();
  if (!src || src === failed) return null;
  return (
    <img
      {...rest}
      loading="lazy"
      referrerPolicy="no-referrer"
      src={src}
      alt={alt}
      onError={() => setFailed(src)}
    />
  );
}
