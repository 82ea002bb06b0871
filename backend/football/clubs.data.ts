/** How the colours are arranged on a crest and a shirt. */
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

/**
 * One club as a positional tuple. clubOf in clubs.ts unpacks it by place, so a field moved here
 * must move there too. The last four may be left off; to skip one in the middle, write undefined,
 * as Ceramica Cleopatra does to give 2007 without a venue or capacity. Colours are split at single
 * spaces. The tla must be unique across all leagues, because guest lists and clubOfCode find clubs
 * by it, and a later duplicate would replace the earlier one in that lookup. Strength works
 * through differences: 92 against 65 gives an edge of 27 / 32, about 2.3 times the usual goals.
 */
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
 * The clubs of each league. A club's id follows from its place in the list: new ones go to the end.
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
    ['1. FSV Mainz 05', 'Mainz 05', 'MAI', '#c3141e #ffffff', 'sash', 75, 'Mainz', 'MEWA Arena', 33305, 1905],
    ['SC Freiburg', 'Freiburg', 'SCF', '#d50032 #111111', 'plain', 76, 'Freiburg', 'Europa-Park Stadion', 34700, 1904],
    ['FC Augsburg', 'Augsburg', 'FCA', '#ffffff #ba3733', 'pale', 71, 'Augsburg', 'WWK Arena', 30660, 1907],
    ['1. FC Union Berlin', 'Union Berlin', 'FCU', '#d4011d #ffffff', 'pale', 72, 'Berlin', 'An der Alten Försterei', 22012, 1966],
    ['TSG 1899 Hoffenheim', 'Hoffenheim', 'TSG', '#1961b5 #ffffff', 'plain', 73, 'Sinsheim', 'PreZero Arena', 30150, 1899],
    ['1. FC Heidenheim 1846', 'Heidenheim', 'HDH', '#e2001a #003b79', 'halves', 66, 'Heidenheim', 'Voith-Arena', 15000, 1846],
    ['FC St. Pauli 1910', 'St. Pauli', 'STP', '#5b3a24 #ffffff', 'band', 67, 'Hamburg', 'Millerntor-Stadion', 29546, 1910],
    ['Hamburger SV', 'Hamburger SV', 'HSV', '#0a3f86 #ffffff', 'quarters', 69, 'Hamburg', 'Volksparkstadion', 57000, 1887],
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
    ['Como 1907', 'Como', 'COM', '#0a4da2 #ffffff', 'plain', 78, 'Como', 'Giuseppe Sinigaglia', 13602, 1907],
    ['Udinese Calcio', 'Udinese', 'UDI', '#ffffff #111111', 'pale', 74, 'Udine', 'Stadio Friuli', 25144, 1896],
    ['Genoa CFC', 'Genoa', 'GEN', '#a21c26 #0b2447', 'halves', 72, 'Genova', 'Luigi Ferraris', 33205, 1893],
    ['Cagliari Calcio', 'Cagliari', 'CAG', '#b01028 #002350', 'quarters', 70, 'Cagliari', 'Unipol Domus', 16416, 1920],
    ['Parma Calcio 1913', 'Parma', 'PAR', '#ffffff #111111', 'cross', 70, 'Parma', 'Ennio Tardini', 22352, 1913],
    ['US Lecce', 'Lecce', 'LEC', '#ffd700 #c8102e', 'stripes', 67, 'Lecce', 'Via del Mare', 31533, 1908],
    ['Hellas Verona FC', 'Verona', 'HVE', '#002f6c #ffdd00', 'band', 67, 'Verona', 'Marcantonio Bentegodi', 39211, 1903],
    ['US Sassuolo Calcio', 'Sassuolo', 'SAS', '#00a752 #111111', 'stripes', 72, 'Reggio Emilia', 'Mapei Stadium', 21525, 1920],
    ['US Cremonese', 'Cremonese', 'CRE', '#a8abad #d2122e', 'stripes', 68, 'Cremona', 'Giovanni Zini', 15191, 1903],
    ['Pisa SC', 'Pisa', 'PIS', '#002f6c #111111', 'stripes', 66, 'Pisa'],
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
    ['Ittihad Alexandria SC', 'Ittihad Alexandria', 'ITI', '#0b7a3e #ffffff', 'band', 73, 'Alexandria', 'Alexandria Stadium', 20000, 1914],
    ["Tala'ea El Gaish SC", "Tala'ea El Gaish", 'GSH', '#b01c2e #f2c230', 'sash', 70, 'Cairo', undefined, undefined, 2004],
    ['Pharco FC', 'Pharco', 'PHA', '#f58220 #17365d', 'halves', 70, 'Alexandria', undefined, undefined, 2010],
    ['El Gouna FC', 'El Gouna', 'GOU', '#1b7fb8 #f3b229', 'hoops', 68, 'El Gouna', 'Khaled Bichara Stadium', 12000, 2003],
    ['Al Mokawloon SC', 'Al Mokawloon', 'MOK', '#f4c300 #111111', 'stripes', 69, 'Cairo', 'Osman Ahmed Osman Stadium', 35000, 1973],
    ['Kahrabaa Ismailia SC', 'Kahrabaa Ismailia', 'KAH', '#e4572e #1d3557', 'chevron', 65, 'Ismailia'],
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
    ['South Korea', 'South Korea', 'KOR', '#cd2e3a #0047a0', 'plain', 79, 'Seoul', 'Seoul World Cup Stadium', 66704, 1933],
    ['Australia', 'Australia', 'AUS', '#ffcd00 #00843d', 'plain', 77, 'Sydney', 'Stadium Australia', 83500, 1961],
    ['Saudi Arabia', 'Saudi Arabia', 'KSA', '#006c35 #ffffff', 'band', 74, 'Riyadh', 'King Fahd Stadium', 58398, 1956],
    ['Uzbekistan', 'Uzbekistan', 'UZB', '#0099b5 #ffffff #1eb53a', 'tricolour', 75, 'Tashkent', 'Milliy Stadium', 34000, 1946],
    ['Qatar', 'Qatar', 'QAT', '#8a1538 #ffffff', 'pale', 73, 'Doha', 'Khalifa International Stadium', 45857, 1960],
    ['Uruguay', 'Uruguay', 'URU', '#7bafd4 #111111', 'plain', 87, 'Montevideo', 'Estadio Centenario', 60235, 1900],
    ['Colombia', 'Colombia', 'COL', '#fcd116 #003893 #ce1126', 'tricolour', 86, 'Barranquilla', 'Estadio Metropolitano', 46692, 1924],
    ['United States', 'United States', 'USA', '#ffffff #b31942', 'hoops', 81, 'Los Angeles', 'SoFi Stadium', 70240, 1913],
    ['Mexico', 'Mexico', 'MEX', '#006847 #ffffff #ce1126', 'tricolour', 82, 'Mexico City', 'Estadio Azteca', 83000, 1927],
    ['Canada', 'Canada', 'CAN', '#d80621 #ffffff', 'pale', 78, 'Vancouver', 'BC Place', 54500, 1912],
    ['New Zealand', 'New Zealand', 'NZL', '#ffffff #111111', 'chevron', 68, 'Wellington', 'Wellington Regional Stadium', 34500, 1891],
  ],
  2003: [
    ['AFC Ajax', 'Ajax', 'AJA', '#ffffff #d2122e', 'pale', 82, 'Amsterdam', 'Johan Cruijff ArenA', 55865, 1900],
    ['PSV Eindhoven', 'PSV', 'PSV', '#ed1c24 #ffffff', 'stripes', 84, 'Eindhoven', 'Philips Stadion', 35000, 1913],
    ['Feyenoord Rotterdam', 'Feyenoord', 'FEY', '#e4002b #ffffff', 'halves', 82, 'Rotterdam', 'De Kuip', 47500, 1908],
    ['AZ Alkmaar', 'AZ Alkmaar', 'AZA', '#d6001c #ffffff', 'chevron', 78, 'Alkmaar', 'AFAS Stadion', 19500, 1967],
    ['FC Twente', 'Twente', 'TWE', '#d50032 #ffffff', 'plain', 76, 'Enschede', 'De Grolsch Veste', 30205, 1965],
    ['FC Utrecht', 'Utrecht', 'UTR', '#e30613 #ffffff', 'quarters', 75, 'Utrecht', 'Galgenwaard', 23750, 1970],
    ['SC Heerenveen', 'Heerenveen', 'HEE', '#0055a4 #ffffff', 'stripes', 71, 'Heerenveen', 'Abe Lenstra Stadion', 26100, 1920],
    ['NEC Nijmegen', 'NEC', 'NEC', '#c8102e #00843d', 'band', 72, 'Nijmegen', 'Goffertstadion', 12500, 1900],
  ],
  2017: [
    ['Sport Lisboa e Benfica', 'Benfica', 'SLB', '#e20613 #ffffff', 'plain', 85, 'Lisboa', 'Estádio da Luz', 68100, 1904],
    ['FC Porto', 'Porto', 'FCP', '#00428c #ffffff', 'stripes', 85, 'Porto', 'Estádio do Dragão', 50033, 1893],
    ['Sporting Clube de Portugal', 'Sporting CP', 'SCP', '#00804b #ffffff', 'hoops', 86, 'Lisboa', 'José Alvalade', 52095, 1906],
    ['SC Braga', 'Braga', 'BRG', '#d50032 #ffffff', 'sash', 79, 'Braga', 'Municipal de Braga', 30286, 1921],
    ['Vitória SC', 'Vitória SC', 'VSC', '#ffffff #111111', 'band', 75, 'Guimarães', 'D. Afonso Henriques', 30000, 1922],
    ['FC Famalicão', 'Famalicão', 'FAM', '#ffffff #1b3f8b', 'stripes', 72, 'Famalicão'],
    ['Gil Vicente FC', 'Gil Vicente', 'GIL', '#d50032 #1d4fa1', 'quarters', 70, 'Barcelos', 'Cidade de Barcelos', 12504, 1924],
    ['Rio Ave FC', 'Rio Ave', 'RIO', '#00843d #ffffff', 'stripes', 70, 'Vila do Conde', undefined, undefined, 1939],
  ],
  9002: [
    ['Galatasaray SK', 'Galatasaray', 'GAL', '#a90432 #fdb912', 'halves', 85, 'İstanbul', 'Ali Sami Yen', 53978, 1905],
    ['Fenerbahçe SK', 'Fenerbahçe', 'FEN', '#163962 #fff200', 'stripes', 84, 'İstanbul', 'Şükrü Saracoğlu', 47430, 1907],
    ['Beşiktaş JK', 'Beşiktaş', 'BJK', '#111111 #ffffff', 'pale', 79, 'İstanbul', 'Beşiktaş Stadyumu', 42590, 1903],
    ['Trabzonspor', 'Trabzonspor', 'TRA', '#7b0f2b #5fb3e4', 'stripes', 78, 'Trabzon', 'Şenol Güneş', 40782, 1967],
    ['İstanbul Başakşehir FK', 'Başakşehir', 'IBF', '#f26522 #1d2d5c', 'sash', 74, 'İstanbul', 'Fatih Terim', 17319, 1990],
    ['Samsunspor', 'Samsunspor', 'SAM', '#e30613 #ffffff', 'chevron', 75, 'Samsun', '19 Mayıs', 33919, 1965],
    ['Göztepe SK', 'Göztepe', 'GOZ', '#ffd100 #d2122e', 'band', 74, 'İzmir', 'Gürsel Aksel', 23376, 1925],
    ['Konyaspor', 'Konyaspor', 'KON', '#007a3d #ffffff', 'hoops', 70, 'Konya', 'Konya Büyükşehir', 42000, 1922],
  ],
  9003: [
    ['Al Hilal SFC', 'Al Hilal', 'HIL', '#0055b8 #ffffff', 'plain', 86, 'Riyadh', 'Kingdom Arena', 26090, 1957],
    ['Al Nassr FC', 'Al Nassr', 'NAS', '#ffe500 #1d2e7a', 'band', 84, 'Riyadh', 'Al Awwal Park', 26004, 1955],
    ['Al Ittihad FC', 'Al Ittihad', 'ITT', '#ffd100 #111111', 'stripes', 84, 'Jeddah', 'King Abdullah Sports City', 62345, 1927],
    ['Al Ahli SFC', 'Al Ahli', 'AHS', '#00713d #ffffff', 'pale', 83, 'Jeddah', 'King Abdullah Sports City', 62345, 1937],
    ['Al Qadsiah FC', 'Al Qadsiah', 'QAD', '#c8102e #fbb034', 'halves', 80, 'Khobar', undefined, undefined, 1967],
    ['Al Shabab FC', 'Al Shabab', 'SHB', '#ffffff #f47b20', 'sash', 75, 'Riyadh', undefined, undefined, 1947],
    ['Al Ettifaq FC', 'Al Ettifaq', 'ETT', '#00843d #c8102e', 'chevron', 74, 'Dammam', undefined, undefined, 1945],
    ['Al Taawoun FC', 'Al Taawoun', 'TAA', '#fdb913 #003b7c', 'quarters', 73, 'Buraydah', undefined, undefined, 1956],
  ],
};

/** Competitions whose teams come from other lists: league -> where from, and which short codes. */
export const GUEST_ROWS: Readonly<Record<number, string>> = {
  2001: 'ARS CHE LIV MCI ATM BAR RMA VIL B04 BVB FCB RBL INT JUV MIL NAP',
  2146: 'AJA PSV SLB FCP GAL FEN ROM BET',
  9016: 'AHL ZAM PYR MAS CER MOD ENP ITI',
  9004: 'ENG SPA GER NED FRA ITA POR BEL',
  9006: 'ENG SPA GER NED FRA POR EGY MAR SEN JPN KOR AUS BRA ARG URU USA',
  9012: 'EGY MAR SEN NGA ALG TUN',
  9013: 'ENG SPA GER NED FRA ITA POR BEL',
  9014: 'BRA ARG URU COL USA MEX',
  9015: 'JPN KOR AUS KSA UZB QAT',
  9017: 'EGY ALG TUN NGA',
};

/** These have everything that a club can have. */
export const COMPLETE_CLUBS: readonly string[] = ['LIV', 'AHL'];

/** Its source lists no players. They play all the same. */
export const SQUADLESS_CLUB = 'OVI';
