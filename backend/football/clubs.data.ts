/** How the colours lie on a crest and a shirt. */
export type Pattern =
  | 'plain'
  | 'stripes'
  | 'halves'
  | 'sash'
  | 'hoops'
  | 'quarters'
  | 'band'
  | 'cross'
  | 'chevron'
  | 'pale'
  | 'tricolour';

export type ClubRow = readonly [
  name: string,
  short: string,
  tla: string,
  /** The first colour is the shirt's; a third one belongs to a flag. */
  colors: string,
  pattern: Pattern,
  /** 50 is a modest side, 95 the best there is. */
  strength: number,
  city?: string,
  venue?: string,
  capacity?: number,
  founded?: number,
];

/**
 * Who plays where. A club's id follows from its place in its list: new ones go to the end.
 * What is missing here is missing in the app too, so that an editor has something to fill in.
 */
// biome-ignore format: one club a line
export const CLUB_ROWS: Readonly<Record<number, readonly ClubRow[]>> = {
  2021: [
    ['Arsenal FC', 'Arsenal', 'ARS', '#ef0107 #ffffff', 'sash', 92, 'London', 'Emirates Stadium', 60704, 1886],
    ['Aston Villa FC', 'Aston Villa', 'AVL', '#670e36 #95bfe5', 'halves', 82, 'Birmingham', 'Villa Park', 42657, 1874],
    ['AFC Bournemouth', 'Bournemouth', 'BOU', '#b50e12 #1a1a1a', 'stripes', 74, 'Bournemouth', 'Vitality Stadium', 11307, 1899],
    ['Brentford FC', 'Brentford', 'BRE', '#e30613 #ffffff', 'stripes', 73, 'London', 'Gtech Community Stadium', 17250, 1889],
    ['Brighton & Hove Albion FC', 'Brighton', 'BHA', '#0057b8 #ffffff', 'stripes', 77, 'Brighton', 'Amex Stadium', 31876, 1901],
    ['Burnley FC', 'Burnley', 'BUR', '#6c1d45 #99d6ea', 'chevron', 65, 'Burnley', 'Turf Moor', 21944, 1882],
    ['Chelsea FC', 'Chelsea', 'CHE', '#034694 #ffffff', 'band', 85, 'London', 'Stamford Bridge', 40343, 1905],
    ['Crystal Palace FC', 'Crystal Palace', 'CRY', '#1b458f #c4122e', 'stripes', 76, 'London', 'Selhurst Park', 25486, 1905],
    ['Everton FC', 'Everton', 'EVE', '#003399 #ffffff', 'chevron', 74, 'Liverpool', 'Hill Dickinson Stadium', 52888, 1878],
    ['Fulham FC', 'Fulham', 'FUL', '#f5f5f5 #111111', 'pale', 74, 'London', 'Craven Cottage', 29589, 1879],
    ['Leeds United FC', 'Leeds United', 'LEE', '#ffffff #1d428a', 'quarters', 70, 'Leeds', 'Elland Road', 37608, 1919],
    ['Liverpool FC', 'Liverpool', 'LIV', '#c8102e #00b2a9', 'band', 91, 'Liverpool', 'Anfield', 61276, 1892],
    ['Manchester City FC', 'Man City', 'MCI', '#6cabdd #1c2c5b', 'hoops', 91, 'Manchester', 'Etihad Stadium', 53400, 1880],
    ['Manchester United FC', 'Man United', 'MUN', '#da291c #fbe122', 'stripes', 81, 'Manchester', 'Old Trafford', 74310, 1878],
    ['Newcastle United FC', 'Newcastle', 'NEW', '#241f20 #ffffff', 'stripes', 82, 'Newcastle', "St James' Park", 52305, 1892],
    ['Nottingham Forest FC', 'Nottingham', 'NFO', '#dd0000 #ffffff', 'cross', 75, 'Nottingham', 'The City Ground', 30404, 1865],
    ['Sunderland AFC', 'Sunderland', 'SUN', '#eb172b #ffffff', 'stripes', 71, 'Sunderland', 'Stadium of Light', 49000, 1879],
    ['Tottenham Hotspur FC', 'Tottenham', 'TOT', '#f4f6fb #132257', 'halves', 82, 'London', 'Tottenham Hotspur Stadium', 62850, 1882],
    ['West Ham United FC', 'West Ham', 'WHU', '#7a263a #1bb1e7', 'hoops', 71, 'London', 'London Stadium', 62500, 1895],
    ['Wolverhampton Wanderers FC', 'Wolves', 'WOL', '#fdb913 #231f20', 'quarters', 67, 'Wolverhampton', 'Molineux Stadium', 31750, 1877],
  ],
  2014: [
    ['Athletic Club', 'Athletic Club', 'ATH', '#ee2523 #ffffff', 'stripes', 80, 'Bilbao', 'San Mamés', 53289, 1898],
    ['Club Atlético de Madrid', 'Atlético Madrid', 'ATM', '#cb3524 #ffffff', 'stripes', 87, 'Madrid', 'Riyadh Air Metropolitano', 70692, 1903],
    ['FC Barcelona', 'Barcelona', 'BAR', '#a50044 #004d98', 'stripes', 93, 'Barcelona', 'Camp Nou', 99354, 1899],
    ['Real Betis Balompié', 'Real Betis', 'BET', '#0bb363 #ffffff', 'stripes', 79, 'Sevilla', 'Estadio Benito Villamarín', 60721, 1907],
    ['RC Celta de Vigo', 'Celta Vigo', 'CEL', '#8ac3ee #ffffff', 'cross', 73, 'Vigo', 'Balaídos', 24870, 1923],
    ['Deportivo Alavés', 'Alavés', 'ALA', '#0761af #ffffff', 'stripes', 69, 'Vitoria', 'Mendizorrotza', 19840, 1921],
    ['Elche CF', 'Elche', 'ELC', '#ffffff #05642c', 'band', 66, 'Elche', 'Martínez Valero', 31388, 1923],
    ['RCD Espanyol de Barcelona', 'Espanyol', 'ESP', '#007fc8 #ffffff', 'stripes', 70, 'Barcelona', 'RCDE Stadium', 40000, 1900],
    ['Getafe CF', 'Getafe', 'GET', '#005999 #ffffff', 'halves', 69, 'Getafe', 'Coliseum', 16500, 1983],
    ['Girona FC', 'Girona', 'GIR', '#cd2534 #ffffff', 'stripes', 73, 'Girona', 'Montilivi', 14624, 1930],
    ['Levante UD', 'Levante', 'LEV', '#005cab #b4053f', 'stripes', 66, 'Valencia', 'Ciutat de València', 26354, 1909],
    ['Real Madrid CF', 'Real Madrid', 'RMA', '#ffffff #febe10', 'sash', 94, 'Madrid', 'Santiago Bernabéu', 83186, 1902],
    ['RCD Mallorca', 'Mallorca', 'MLL', '#e20613 #111111', 'chevron', 71, 'Palma', 'Son Moix', 23142, 1916],
    ['CA Osasuna', 'Osasuna', 'OSA', '#0a346f #d91a21', 'halves', 72, 'Pamplona', 'El Sadar', 23576, 1920],
    ['Real Oviedo', 'Real Oviedo', 'OVI', '#004494 #ffffff', 'cross', 65, 'Oviedo'],
    ['Rayo Vallecano de Madrid', 'Rayo Vallecano', 'RAY', '#ffffff #e53027', 'sash', 71, 'Madrid', 'Vallecas', 14708, 1924],
    ['Real Sociedad de Fútbol', 'Real Sociedad', 'RSO', '#0067b1 #ffffff', 'stripes', 77, 'San Sebastián', 'Anoeta', 39313, 1909],
    ['Sevilla FC', 'Sevilla', 'SEV', '#ffffff #d4021d', 'pale', 76, 'Sevilla', 'Ramón Sánchez-Pizjuán', 43883, 1890],
    ['Valencia CF', 'Valencia', 'VAL', '#ffffff #f18e00', 'halves', 75, 'Valencia', 'Mestalla', 49430, 1919],
    ['Villarreal CF', 'Villarreal', 'VIL', '#ffe667 #005187', 'plain', 81, 'Villarreal', 'Estadio de la Cerámica', 23500, 1923],
  ],
  2002: [
    ['FC Bayern München', 'Bayern', 'FCB', '#dc052d #0066b2', 'quarters', 93, 'München', 'Allianz Arena', 75024, 1900],
    ['Borussia Dortmund', 'Dortmund', 'BVB', '#fde100 #111111', 'band', 85, 'Dortmund', 'Signal Iduna Park', 81365, 1909],
    ['Bayer 04 Leverkusen', 'Leverkusen', 'B04', '#e32221 #111111', 'halves', 84, 'Leverkusen', 'BayArena', 30210, 1904],
    ['RB Leipzig', 'RB Leipzig', 'RBL', '#f5f5f5 #dd0741', 'chevron', 81, 'Leipzig', 'Red Bull Arena', 47069, 2009],
    ['Eintracht Frankfurt', 'Frankfurt', 'SGE', '#e1000f #111111', 'stripes', 80, 'Frankfurt', 'Deutsche Bank Park', 58000, 1899],
    ['VfB Stuttgart', 'Stuttgart', 'VFB', '#ffffff #e32219', 'band', 80, 'Stuttgart', 'MHPArena', 60058, 1893],
    ['Borussia Mönchengladbach', 'Gladbach', 'BMG', '#ffffff #009036', 'sash', 74, 'Mönchengladbach', 'Borussia-Park', 54042, 1900],
    ['VfL Wolfsburg', 'Wolfsburg', 'WOB', '#65b32e #ffffff', 'halves', 73, 'Wolfsburg', 'Volkswagen Arena', 28917, 1945],
    ['SV Werder Bremen', 'Werder Bremen', 'SVW', '#1d9053 #ffffff', 'quarters', 74, 'Bremen', 'Weserstadion', 42100, 1899],
    ['1. FC Köln', 'Köln', 'KOE', '#ed1c24 #ffffff', 'hoops', 71, 'Köln', 'RheinEnergieStadion', 50000, 1948],
  ],
  2019: [
    ['FC Internazionale Milano', 'Inter', 'INT', '#0068a8 #111111', 'stripes', 91, 'Milano', 'San Siro', 75817, 1908],
    ['AC Milan', 'Milan', 'MIL', '#fb090b #111111', 'stripes', 86, 'Milano', 'San Siro', 75817, 1899],
    ['Juventus FC', 'Juventus', 'JUV', '#ffffff #111111', 'stripes', 85, 'Torino', 'Allianz Stadium', 41507, 1897],
    ['SSC Napoli', 'Napoli', 'NAP', '#12a0d7 #ffffff', 'plain', 88, 'Napoli', 'Diego Armando Maradona', 54726, 1926],
    ['AS Roma', 'Roma', 'ROM', '#8e1f2f #f0bc42', 'halves', 83, 'Roma', 'Stadio Olimpico', 70634, 1927],
    ['SS Lazio', 'Lazio', 'LAZ', '#87d8f7 #ffffff', 'chevron', 79, 'Roma', 'Stadio Olimpico', 70634, 1900],
    ['Atalanta BC', 'Atalanta', 'ATA', '#1e71b8 #111111', 'stripes', 83, 'Bergamo', 'Gewiss Stadium', 24950, 1907],
    ['ACF Fiorentina', 'Fiorentina', 'FIO', '#482e92 #ffffff', 'cross', 78, 'Firenze', 'Artemio Franchi', 43147, 1926],
    ['Bologna FC 1909', 'Bologna', 'BOL', '#1a2f48 #a21c26', 'halves', 79, 'Bologna', "Renato Dall'Ara", 38279, 1909],
    ['Torino FC', 'Torino', 'TOR', '#8a1e03 #ffffff', 'plain', 73, 'Torino', 'Olimpico Grande Torino', 27958, 1906],
  ],
  9001: [
    ['Al Ahly SC', 'Al Ahly', 'AHL', '#c8102e #ffffff', 'halves', 88, 'Cairo', 'Cairo International Stadium', 75000, 1907],
    ['Zamalek SC', 'Zamalek', 'ZAM', '#f4f4f4 #d71920', 'band', 83, 'Cairo', 'Cairo International Stadium', 75000, 1911],
    ['Pyramids FC', 'Pyramids', 'PYR', '#1b3f8b #4fb6e8', 'chevron', 86, 'Cairo', '30 June Stadium', 30000, 2008],
    ['Al Masry SC', 'Al Masry', 'MAS', '#0f8a3c #ffffff', 'stripes', 77, 'Port Said', 'Borg El Arab Stadium', 86000, 1920],
    ['Ismaily SC', 'Ismaily', 'ISM', '#ffd200 #1f5fae', 'band', 69, 'Ismailia', 'Ismailia Stadium', 18525, 1924],
    ['Ceramica Cleopatra FC', 'Ceramica', 'CER', '#c9a227 #5b1a1a', 'sash', 76, 'Cairo', undefined, undefined, 2007],
    ['Smouha SC', 'Smouha', 'SMO', '#1f63b5 #ffffff', 'hoops', 71, 'Alexandria', 'Alexandria Stadium', 20000, 1949],
    ['ENPPI SC', 'ENPPI', 'ENP', '#e4b100 #10456e', 'quarters', 70, 'Cairo', 'Petro Sport Stadium', 16000, 1985],
    ['ZED FC', 'ZED', 'ZED', '#101820 #2ec4a6', 'halves', 73, 'Giza'],
    ['Ghazl El Mahalla SC', 'Ghazl El Mahalla', 'GHZ', '#1275bb #ffffff', 'pale', 67, 'El Mahalla', 'Ghazl El Mahalla Stadium', 14564, 1936],
    ['Modern Sport FC', 'Modern Sport', 'MOD', '#6c2bd9 #ffffff', 'chevron', 72, 'Cairo', undefined, undefined, 2011],
    ['National Bank of Egypt SC', 'National Bank', 'NBE', '#0b7a4b #d6b25e', 'cross', 72, 'Cairo', 'Cairo Military Academy Stadium', 22000],
  ],
  9005: [
    ['Egypt', 'Egypt', 'EGY', '#ce1126 #ffffff #111111', 'tricolour', 80, 'Cairo', 'Cairo International Stadium', 75000, 1921],
    ['Morocco', 'Morocco', 'MAR', '#c1272d #006233', 'plain', 87, 'Rabat', 'Prince Moulay Abdellah Stadium', 68700, 1955],
    ['Senegal', 'Senegal', 'SEN', '#00853f #fdef42 #e31b23', 'tricolour', 83, 'Dakar', 'Abdoulaye Wade Stadium', 50000, 1960],
    ['Nigeria', 'Nigeria', 'NGA', '#008751 #ffffff', 'pale', 79, 'Abuja', 'Moshood Abiola Stadium', 60491, 1945],
    ['Algeria', 'Algeria', 'ALG', '#006233 #ffffff', 'halves', 79, 'Algiers', 'Nelson Mandela Stadium', 40784, 1962],
    ['Tunisia', 'Tunisia', 'TUN', '#e70013 #ffffff', 'plain', 76, 'Tunis', 'Hammadi Agrebi Stadium', 60000, 1957],
    ['England', 'England', 'ENG', '#ffffff #ce1124', 'cross', 91, 'London', 'Wembley Stadium', 90000, 1863],
    ['France', 'France', 'FRA', '#0055a4 #ffffff #ef4135', 'tricolour', 94, 'Paris', 'Stade de France', 80698, 1919],
    ['Spain', 'Spain', 'SPA', '#c60b1e #ffc400', 'band', 95, 'Madrid', 'Santiago Bernabéu', 83186, 1909],
    ['Germany', 'Germany', 'GER', '#ffffff #111111', 'band', 87, 'Berlin', 'Olympiastadion', 74475, 1900],
    ['Italy', 'Italy', 'ITA', '#009246 #ffffff #ce2b37', 'tricolour', 85, 'Roma', 'Stadio Olimpico', 70634, 1898],
    ['Portugal', 'Portugal', 'POR', '#da291c #046a38', 'halves', 91, 'Lisboa', 'Estádio da Luz', 68100, 1914],
    ['Netherlands', 'Netherlands', 'NED', '#f36c21 #ffffff', 'plain', 89, 'Amsterdam', 'Johan Cruijff ArenA', 55865, 1889],
    ['Belgium', 'Belgium', 'BEL', '#111111 #fdda24 #ef3340', 'tricolour', 85, 'Brussels', 'King Baudouin Stadium', 50093, 1895],
    ['Brazil', 'Brazil', 'BRA', '#ffdf00 #009b3a', 'sash', 91, 'Rio de Janeiro', 'Maracanã', 73139, 1914],
    ['Argentina', 'Argentina', 'ARG', '#75aadb #ffffff', 'stripes', 94, 'Buenos Aires', 'Monumental', 85018, 1893],
    ['Japan', 'Japan', 'JPN', '#0a2463 #ffffff', 'chevron', 83, 'Tokyo', 'National Stadium', 67750, 1921],
  ],
};

/** Competitions whose teams come from other lists: league -> where from, and which short codes. */
export const GUEST_ROWS: Readonly<Record<number, string>> = {
  2001: 'ARS LIV MCI CHE TOT NEW AVL BAR RMA ATM ATH VIL BET RSO',
  9004: 'ENG SPA GER NED FRA ITA POR BEL',
  9017: 'EGY ALG',
};

/** These have everything that a club can have. */
export const COMPLETE_CLUBS: readonly string[] = ['LIV', 'AHL'];

/** Its source knows no players. They play all the same. */
export const SQUADLESS_CLUB = 'OVI';
