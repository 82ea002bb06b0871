import {
  DERBY_LIST,
  type Derby,
  type RivalryTheme,
  rivalryTheme,
} from '../../domain/match/rivalries';
import { DERBY_ROWS } from '../../domain/match/rivalries.data';

export interface DressedDerby extends Derby {
  theme: RivalryTheme;
}

/** Every rivalry in the colours that its clubs' cards wear. */
export const DRESSED_DERBIES: readonly DressedDerby[] = DERBY_LIST.map((derby, place) => {
  const [, [home], [away]] = DERBY_ROWS[place]!;
  return { ...derby, theme: rivalryTheme(`${home} ${away}`) };
});
