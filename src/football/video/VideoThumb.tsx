import type { ComponentChildren } from 'preact';
import { OptionalPicture } from '../../core/ui/OptionalPicture';
import styles from './VideoThumb.module.css';

interface Props {
  src?: string | null;
  class?: string;
  /** Shown over the picture, or in its place while there is none. */
  children?: ComponentChildren;
}

/** The video site keeps each picture in several sizes; cards need the middle one. */
const mediumSize = (src: string): string =>
  src.replace(/\/hqdefault\.jpg(?=$|\?)/, '/mqdefault.jpg');

/** A video's picture, or an empty area of the same shape. */
export function VideoThumb({ src, class: className = '', children }: Props) {
  return (
    <span class={`${styles.thumb} ${className}`}>
      <OptionalPicture src={src && mediumSize(src)} />
      {children}
    </span>
  );
}

/** The mark over a picture: this plays here, or on the video site alone. */
export function PlayMark({ emb }: { emb?: boolean }) {
  return (
    <span class={styles.play} aria-hidden="true">
      {emb === false ? '↗' : '▶'}
    </span>
  );
}
