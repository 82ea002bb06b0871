import { useRef } from 'preact/hooks';
import { Footage } from '../ui/Footage';
import { useNear } from '../ui/useNear';
import styles from './EffectFile.module.css';

interface Props {
  name: string;
  /** Nothing for an empty layer. */
  source?: string;
  isVideo: boolean;
}

/** The file as it is, on black; it loads once it is near the screen. */
export function EffectFile({ source, ...file }: Props) {
  const frame = useRef<HTMLDivElement>(null);
  const isNear = useNear(frame);
  return (
    <div class={styles.frame} ref={frame}>
      {isNear && source && <Footage source={source} {...file} />}
    </div>
  );
}
