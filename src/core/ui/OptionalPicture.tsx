import type { ComponentChildren } from 'preact';
import { useRef, useState } from 'preact/hooks';
import { useReconnect } from '../line/line';

/** A picture that fails may have been lost with the line, but perhaps it doesn't exist. */
const MOST_RETRIES = 2;

interface Missing {
  onReturn(): void;
  children?: ComponentChildren;
}

/** Only what is missing listens for the line. */
function MissingPicture({ onReturn, children }: Missing) {
  useReconnect(onReturn);
  return children;
}

interface Props {
  src?: string | null;
  alt?: string;
  class?: string;
  width?: number;
  height?: number;
  loading?: 'eager';
  onLoad?(): void;
  /** Shown while there is no picture. */
  children?: ComponentChildren;
}

/** A picture that nobody has to see: one that doesn't load leaves no gap, and is tried again once the line is back. */
export function OptionalPicture({ src, alt = '', children, ...rest }: Props) {
  const [failed, setFailed] = useState<string>();
  const retries = useRef(0);
  if (!src) return children;
  if (src === failed) {
    const tryAgain = () => retries.current++ < MOST_RETRIES && setFailed('');
    return <MissingPicture onReturn={tryAgain}>{children}</MissingPicture>;
  }
  return (
    <img
      // Must come before `src`: otherwise, hundreds of cached pictures take seconds.
      loading="lazy"
      referrerPolicy="no-referrer"
      {...rest}
      src={src}
      alt={alt}
      onError={() => setFailed(src)}
    />
  );
}
