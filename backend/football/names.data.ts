/** A country's players: their names, and how they look (places in the portraits' tables of skin and hair). */
export interface Origin {
  first: string;
  last: string;
  /** Family names for those on the edge of a squad. */
  others: string;
  skin: string;
  hair: string;
}

const EUROPE = { skin: '00112', hair: '0123345' };

/** Invented people. A comma parts family names, since some have two words. */
export const ORIGINS: Readonly<Record<string, Origin>> = {
  England: {
    first:
      'Callum Ethan Harvey Jude Louie Mason Nathan Oscar Reece Toby Alfie Dominic Elliot Finley Jamal Kieran',
    last: 'Ashcombe,Barlowe,Carrick,Denholm,Ellwood,Farrow,Garside,Hollis,Iveson,Jessop,Kershaw,Lockwood,Merrick,Norcliffe,Oakden,Pemberton,Quarles,Radley,Stanhope,Thackery,Underhay,Vickers,Wadsley,Yarrow',
    others: 'Aldwick,Brackley,Cotterell,Dunmore,Elsworth,Fenwright',
    skin: '001123445',
    hair: '0123345',
  },
  Spain: {
    first:
      'Adrián Álvaro Bruno Dani Eneko Gonzalo Hugo Iker Jaime Lucas Marc Nico Óscar Pablo Raúl Unai',
    last: 'Aguirrezar,Barrientos,Cascales,Dorado,Escudero,Figueroa,Gallardo,Herranz,Ibarbia,Jurado,Lezama,Montalvo,Navarrete,Orellana,Pedrosa,Quintanilla,Robledo,Salvatierra,Tejedor,Urrutia,Valverde,Yanguas,Zabaleta,Olmedo',
    others: 'Arozamena,Belmonte,Carranza,Izaguirre,Lafuente,Peñalver',
    skin: '11223',
    hair: '0011123',
  },
  Germany: {
    first:
      'Anton Bastian Can Emil Fabian Hannes Jannik Jonas Konrad Lennart Moritz Niklas Ole Paul Tim Vincent',
    last: 'Altmeier,Brandhorst,Dreyer,Eichinger,Falkenberg,Grothe,Hartwig,Immel,Jansen,Kaltenbach,Lindner,Mertens,Neuhoff,Ostermann,Petersen,Reimers,Schönfeld,Thiele,Uhlmann,Vossberg,Wiegand,Zeller',
    others: 'Ahlers,Bergedorf,Clausen,Engelhardt,Hollmann,Kirchner,Rautenberg,Sievers',
    ...EUROPE,
  },
  Italy: {
    first:
      'Alessio Brando Claudio Davide Elia Filippo Gabriele Jacopo Lorenzo Mattia Nicolò Pietro Riccardo Samuele Tommaso',
    last: 'Albertini,Bergamaschi,Cattaneo,De Santis,Fabbri,Gentileschi,Lombardini,Marchesi,Nardelli,Orsini,Palmieri,Quaranta,Rinaldi,Santoro,Taddei,Valentini,Zanetello,Bellandi,Corsetti,Dalmonte',
    others:
      'Barzaghini,Ceccarello,Donadei,Ferrantini,Gallinari,Morandini,Passeri,Ruggiano,Tomasello',
    skin: '11222',
    hair: '0011125',
  },
  France: {
    first:
      'Adrien Baptiste Cédric Enzo Florian Hugo Ibrahim Jordan Kylan Loïc Mathis Noah Rayan Théo Yanis',
    last: 'Aubertin,Beaumont,Chevalier,Delacroix,Fontanelle,Garnier,Hénault,Jolivet,Kouassi,Lacombe,Marchand,Ndongo,Perrault,Renaudin,Sylla,Tissier,Vasseur,Bamba,Carpentier,Diakité',
    others: 'Aumont,Bellanger,Coudray,Dufresne,Escoffier,Lemarchal,Maréchaux,Poitevin,Traoux',
    skin: '012334455',
    hair: '0001123',
  },
  Egypt: {
    first:
      'Ahmed Amr Eslam Hazem Ibrahim Karim Khaled Mahmoud Marwan Mostafa Nabil Omar Ramy Seif Tarek Youssef Ziad',
    last: 'Abdelrahim,Ashour,Badawy,El Deeb,El Naggar,El Sherbiny,Fahmy,Galal,Hamdy,Helmy,Kamel,Lotfy,Mansour,Nassar,Ragab,Saad,Sabry,Shawky,Tantawy,Wahba,Yassin,Zaki,Barakat,Darwish',
    others: 'Abo Zeid,El Gazzar,El Masry,Farag,Metwally,Sharaf',
    skin: '2233344',
    hair: '00001',
  },
  Brazil: {
    first:
      'Anderson Breno Caio Davi Éverton Fabrício Guilherme Henrique Igor João Kauã Luan Murilo Otávio Renan Thiago',
    last: 'Amaral,Barreto,Cardoso,Domingues,Esteves,Furtado,Guimarães,Lacerda,Machado,Nogueira,Peixoto,Queiroz,Rezende,Siqueira,Teixeira,Valadares,Xavier,Azevedo',
    others:
      'Bittencourt,Camargo,Drummond,Falcone,Garcez,Junqueira,Laranjeira,Mesquita,Sampaio,Vilanova',
    skin: '1223344455',
    hair: '0000112',
  },
  Argentina: {
    first:
      'Agustín Bautista Ciro Emiliano Facundo Gastón Joaquín Lautaro Matías Nahuel Ramiro Santiago Tomás Valentín',
    last: 'Acuña Paz,Bustos,Carrizo,Echeverri,Ferreyra,Godoy,Ledesma,Maidana,Olivera,Pereyra,Quiroga,Rivarola,Sosa,Toledo,Villalba,Zárate,Arrieta,Benavídez',
    others:
      'Albarracín,Basualdo,Cabrales,Dellepiane,Etchegoyen,Farías,Gorostiza,Larralde,Ojeda,Urquiza',
    skin: '11223',
    hair: '0001123',
  },
  Portugal: {
    first:
      'Afonso Bernardim Diogo Duarte Fábio Gonçalo Leandro Martim Nelson Rafael Rodrigo Simão Tiago Vasco',
    last: 'Abrantes,Bettencourt,Calado,Falcão,Gouveia,Lameiras,Meireles Pinto,Novais,Pacheco,Quaresma Dias,Salgueiro,Tavares,Varela,Antunes,Carvalhal,Magalhães',
    others:
      'Arroja,Barradas,Casimira,Damásio,Espada,Fontinha,Lourosa,Mourinha,Penedo,Rebelo,Serrano,Valadas',
    skin: '1122344',
    hair: '0001112',
  },
  Netherlands: {
    first: 'Bram Daan Floris Gijs Jesper Joost Lars Mees Pepijn Quinten Ruben Sem Thijs Xander',
    last: 'Achterberg,van den Bosch,Cornelissen,Dijkgraaf,van Eck,Groeneveld,Hoekstra,Kuipers,van Leeuwen,Meijer,Noordhof,Postma,Rietveld,Schouten,Terpstra,Verhoeven,Wolters,Zandstra',
    others:
      'Bakhuizen,Driessen,Eikenaar,Haverkamp,Jonkman,Lubbers,Nijland,Oosterveld,Spijkers,Veenstra',
    skin: '00112445',
    hair: '0123345',
  },
  Belgium: {
    first: 'Arne Corentin Dries Elias Gilles Jelle Lander Maxime Robbe Sacha Tibo Wout',
    last: 'Aerts,Boonen,Claessens,De Backer,Declercq,Goossens,Lambrecht,Maes,Nijs,Peeters,Renard,Segers,Thys,Vandamme,Wauters',
    others:
      'Adriaens,Bogaerts,Coppens,Dewulf,Engelen,Fierens,Hendrickx,Lemmens,Mertz,Pauwels,Stevens,Verbeke',
    skin: '00112445',
    hair: '0123345',
  },
  Morocco: {
    first: 'Adil Anass Bilal Hamza Ilias Jawad Mehdi Nassim Oussama Reda Soufiane Walid Zakaria',
    last: 'Aït Brahim,Belhadji,Benjaafar,Chraibi,El Fassi,El Idrissi,Hadioui,Kabbaj,Lahlou,Mernissi,Ouazzani,Rahmouni,Sefrioui,Tazi,Zerouali',
    others:
      'Benchekroun,Bouzidi,Cherkaoui,Daoudi,El Alami,Filali,Guessous,Haddaoui,Jebli,Lamrani,Naciri,Skalli',
    skin: '22333',
    hair: '00001',
  },
  Senegal: {
    first: 'Abdou Aliou Babacar Cheikh Demba Ibou Lamine Mamadou Moussa Ousseynou Pape Serigne',
    last: 'Badiane,Camara,Diatta,Diouf,Faye,Guèye,Kandé,Lô,Mbengue,Ndiaye,Niang,Sagna,Sarr,Seck,Thiam',
    others: 'Badji,Cissokho,Dieng,Fall,Gaye,Kébé,Lèye,Mané Seck,Ndao,Ndour,Sambou,Sonko',
    skin: '5566',
    hair: '0000',
  },
  Nigeria: {
    first: 'Chidi Chukwudi Ebuka Emeka Femi Ifeanyi Kelechi Nnamdi Obinna Segun Tunde Uche',
    last: 'Abiodun,Adeyinka,Balogun,Chukwuemeka,Ekwueme,Eze,Igbokwe,Nwosu,Obaseki,Okafor,Okonkwo,Oladele,Onuoha,Uzoma,Yakubu',
    others:
      'Adebisi,Akinola,Bamidele,Danladi,Ezenwa,Ibekwe,Makinde,Nnadi,Obiora,Odukoya,Olawale,Umeh',
    skin: '5566',
    hair: '0000',
  },
  Algeria: {
    first: 'Amine Billel Djamel Farès Haris Ilyes Lyes Nadir Rachid Samir Sofiane Yacine',
    last: 'Amrani,Belkacem,Benaissa,Bouchama,Chergui,Djebbar,Ferhat,Guerroudj,Hamidi,Kaci,Larbi,Mebarki,Ould Ali,Saïdi,Zitouni',
    others:
      'Aouadi,Benyoucef,Boulahia,Cherif,Dahmani,Fellahi,Ghezali,Haddad,Khelifi,Meziane,Rezig,Yahiaoui',
    skin: '2233',
    hair: '00001',
  },
  Tunisia: {
    first: 'Aymen Bassem Dhia Ferjani Ghaith Hannibal Issam Mortadha Naïm Seifeddine Taha Wajdi',
    last: 'Abidi,Ayari,Ben Salem,Chaouat,Dridi,Gharbi,Jaziri,Kechrida,Laaribi,Mabrouk,Nouri,Rekik,Sliti,Trabelsi,Zouari',
    others:
      'Ben Amor,Bouazizi,Chebbi,Daoud,Ferchichi,Guesmi,Hammami,Khelil,Louati,Marzouk,Oueslati,Zribi',
    skin: '2233',
    hair: '00001',
  },
  Japan: {
    first: 'Ayumu Daichi Haruki Hinata Kaito Kenta Naoki Ren Riku Shota Sora Takumi Yuto',
    last: 'Aoyama,Fujisawa,Hasegawa,Ishikawa,Kitamura,Matsuda,Nishida,Okamura,Sakamoto,Takeda,Uehara,Watanuki,Yamashiro,Kuroda,Miyake',
    others:
      'Arakawa,Endoji,Fukuhara,Hoshino,Inagaki,Katayama,Morikawa,Nakatani,Onodera,Shimizudani,Tsukada,Yoshimori',
    skin: '1112',
    hair: '00001',
  },
};

/** Where the players of a league come from. A country named twice sends twice as many. */
export const LEAGUE_ORIGINS: Readonly<Record<number, string>> = {
  2021: 'England England England England England France Brazil Netherlands Portugal Spain Belgium Nigeria Senegal Argentina Japan Egypt',
  2014: 'Spain Spain Spain Spain Spain Spain Argentina Brazil France Portugal Morocco Senegal',
  2002: 'Germany Germany Germany Germany France Netherlands Belgium Japan Spain',
  2019: 'Italy Italy Italy Italy Argentina France Brazil Netherlands Nigeria',
  9001: 'Egypt Egypt Egypt Egypt Egypt Egypt Egypt Egypt Tunisia Morocco Nigeria Algeria',
};
