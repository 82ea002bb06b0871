import { useState } from 'preact/hooks';
import { type League, leagueLogo } from '../domain/match/leagues';
import './LeagueLogo.css';

interface Props {
  league: League | null;
  size?: number;
}

/** A league's logo. Its name is always beside it, so a logo that can't be had leaves no gap. */
export function LeagueLogo({ league, size = 28 }: Props) {
  const [failed, setFailed] = useState<string>();
  const src = leagueLogo(league);
  if (!src || src === failed) return null;
  return (
    <img
      class="league-logo"
      loading="lazy"
      referrerPolicy="no-referrer"
      src={src}
      alt=""
      width={size}
      height={size}
      onError={() => setFailed(src)}
    />
  );
}
