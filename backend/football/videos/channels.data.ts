import type { VideoSource } from '../../../src/providers/videoSources';

/** A channel of the video site. */
export interface Channel {
  /** Its name in the address of its page. */
  handle: string;
  label: string;
  lang: VideoSource['lang'];
  /** Leagues whose matches it shows: all of them, or only the big ones. */
  leagues: readonly number[];
  bigLeagues: readonly number[];
  /** The only club whose matches it shows. */
  club?: string;
  /** It has clips of single goals in place of highlights. */
  goals?: true;
  /** Its videos play only on the site itself. */
  embeddable?: false;
  /** The channel can't be found any more. */
  gone?: true;
  /** How many minutes after the final whistle its video is online. */
  delay: number;
}

/** The app always reads the first three. Videos' ids hold the channel's place in this list: new ones go to the end. */
// biome-ignore format: one channel a line
export const CHANNELS: readonly Channel[] = [
  { handle: '@SkySportsFootball', label: 'Sky Sports Football', lang: 'en', leagues: [2021, 2001, 2002, 2019, 9005], bigLeagues: [], delay: 2 },
  { handle: '@SkySportsPremierLeague', label: 'Sky Sports Premier League', lang: 'en', leagues: [2021], bigLeagues: [], goals: true, delay: 4 },
  { handle: '@NBCSportsSoccer', label: 'NBC Sports Premier League', lang: 'en', leagues: [], bigLeagues: [2021], embeddable: false, delay: 7 },
  { handle: '@beINSPORTS', label: 'beIN SPORTS (Arabic)', lang: 'ar', leagues: [2001], bigLeagues: [2021, 2014, 2019, 9005], delay: 5 },
  { handle: '@ONTimeSports', label: 'ON Time Sports', lang: 'ar', leagues: [9001], bigLeagues: [], delay: 2 },
  { handle: '@LaLiga', label: 'LaLiga', lang: 'es', leagues: [2014], bigLeagues: [], embeddable: false, delay: 3 },
  { handle: '@ESPNFC', label: 'ESPN FC', lang: 'en', leagues: [2014], bigLeagues: [9001], delay: 6 },
  { handle: '@AlAhlySC', label: 'Al Ahly SC', lang: 'ar', leagues: [], bigLeagues: [9001], club: 'AHL', embeddable: false, delay: 12 },
  { handle: '@DAZNFootball', label: 'DAZN Football', lang: 'en', leagues: [], bigLeagues: [], gone: true, delay: 0 },
  { handle: '@SerieA', label: 'Serie A', lang: 'it', leagues: [], bigLeagues: [], delay: 9 },
];

const ALWAYS_READ = 3;

export const channelAddress = ({ handle }: Channel): string => `https://www.youtube.com/${handle}`;

/** The list that the owner had saved when the season began; the last channel has only just joined it. */
export const ALL_SOURCES: readonly VideoSource[] = CHANNELS.slice(ALWAYS_READ).map(channel => ({
  url: channelAddress(channel),
  label: channel.label,
  lang: channel.lang,
}));
export const SAVED_SOURCES = ALL_SOURCES.slice(0, -1);

/** Home and away side -> what goes wrong with the English highlights of their match. */
export const REFUSED: Readonly<Record<string, 'embedding' | 'country'>> = {
  'WHU BUR': 'embedding',
  'RBL JUV': 'country',
};
