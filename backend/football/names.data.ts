/** A country's players: their names, and how they look (places in the portraits' tables of skin and hair). */
export interface Origin {
  first: string;
  last: string;
  skin: string;
  hair: string;
}

const EUROPE = { skin: '00112', hair: '0123345' };

/** Invented people. Family names are separated by commas, since some have two words. */
export const ORIGINS: Readonly<Record<string, Origin>> = {
  England: {
    first:
      'Callum Ethan Harvey Jude Louie Mason Nathan Oscar Reece Toby Alfie Dominic Elliot Finley Jamal Kieran',
    last: 'Ashcombe,Barlowe,Carrick,Denholm,Ellwood,Farrow,Garside,Hollis,Iveson,Jessop,Kershaw,Lockwood,Merrick,Norcliffe,Oakden,Pemberton,Quarles,Radley,Stanhope,Thackery,Underhay,Vickers,Wadsley,Yarrow,Aldwick,Brackley,Cotterell,Dunmore,Elsworth,Fenwright,Amberley,Birchall,Coverdale,Dunstan,Eastwell,Fairburn,Gadsby,Haxby,Inglethorpe,Kelsall,Langdale,Maltby,Netherton,Ormsby,Pinkney,Rushworth,Sedgefield,Tilney,Ullathorne,Wetherby,Ainsdale,Bexwell,Crowhurst,Darnley,Holbeach,Marwood,Priestley,Ravenhill,Swinburn,Thornbury',
    skin: '001123445',
    hair: '0123345',
  },
  Spain: {
    first:
      'Adrián Álvaro Bruno Dani Eneko Gonzalo Hugo Iker Jaime Lucas Marc Nico Óscar Pablo Raúl Unai',
    last: 'Aguirrezar,Barrientos,Cascales,Dorado,Escudero,Figueroa,Gallardo,Herranz,Ibarbia,Jurado,Lezama,Montalvo,Navarrete,Orellana,Pedrosa,Quintanilla,Robledo,Salvatierra,Tejedor,Urrutia,Valverde,Yanguas,Zabaleta,Olmedo,Arozamena,Belmonte,Carranza,Izaguirre,Lafuente,Peñalver,Abascal,Bengoechea,Cifuentes,Doñate,Elizalde,Fresneda,Garrigues,Huerta,Iturralde,Jáuregui,Lasarte,Mendaza,Narváez,Ochandiano,Palomares,Querol,Requena,Sepúlveda,Trigueros,Ugarte,Vallejo,Zubeldia,Alcocer,Berrocal,Corrales,Espejo,Granados,Higueras,Leguina,Montesinos',
    skin: '11223',
    hair: '0011123',
  },
  Germany: {
    first:
      'Anton Bastian Can Emil Fabian Hannes Jannik Jonas Konrad Lennart Moritz Niklas Ole Paul Tim Vincent',
    last: 'Altmeier,Brandhorst,Dreyer,Eichinger,Falkenberg,Grothe,Hartwig,Immel,Jansen,Kaltenbach,Lindner,Mertens,Neuhoff,Ostermann,Petersen,Reimers,Schönfeld,Thiele,Uhlmann,Vossberg,Wiegand,Zeller,Ahlers,Bergedorf,Clausen,Engelhardt,Hollmann,Kirchner,Rautenberg,Sievers,Burkhardt,Cramer,Diekmann,Ebeling,Franke,Gerlach,Hagedorn,Isenberg,Junge,Kessler,Lohmann,Matthes,Nolte,Obermeier,Pohlmann,Quandt,Riedel,Steinbach,Trautmann,Ullrich,Volkmann,Westphal,Zimmer,Bechtel,Dornbusch,Feldkamp,Hellwig,Krahn,Meinert,Sandmann',
    ...EUROPE,
  },
  Italy: {
    first:
      'Alessio Brando Claudio Davide Elia Filippo Gabriele Jacopo Lorenzo Mattia Nicolò Pietro Riccardo Samuele Tommaso',
    last: 'Albertini,Bergamaschi,Cattaneo,De Santis,Fabbri,Gentileschi,Lombardini,Marchesi,Nardelli,Orsini,Palmieri,Quaranta,Rinaldi,Santoro,Taddei,Valentini,Zanetello,Bellandi,Corsetti,Dalmonte,Barzaghini,Ceccarello,Donadei,Ferrantini,Gallinari,Morandini,Passeri,Ruggiano,Tomasello,Accorsi,Bonfanti,Casadei Lelli,Dionisi,Ermini,Franceschetti,Giordani,Iacopini,Lucarini,Manfredini,Novelli,Ottaviani,Pedrazzini,Ricciardi,Salvadori,Tarantini,Ubaldini,Vignoli,Zamboni,Brunelleschi,Castellani,Fontanesi,Guarneri,Malagoli,Pellegrinelli,Sartorelli,Tognazzi,Venturelli,Marzotti',
    skin: '11222',
    hair: '0011125',
  },
  France: {
    first:
      'Adrien Baptiste Cédric Enzo Florian Hugo Ibrahim Jordan Kylan Loïc Mathis Noah Rayan Théo Yanis',
    last: 'Aubertin,Beaumont,Chevalier,Delacroix,Fontanelle,Garnier,Hénault,Jolivet,Kouassi,Lacombe,Marchand,Ndongo,Perrault,Renaudin,Sylla,Tissier,Vasseur,Bamba,Carpentier,Diakité,Aumont,Bellanger,Coudray,Dufresne,Escoffier,Lemarchal,Maréchaux,Poitevin,Traoux,Arnoult,Barbier,Castelain,Desmarais,Estève,Fauvel,Grandjean,Huguenin,Imbert,Jourdain,Keïta Brun,Lavigne,Montaigu,Noiret,Ouvrard,Pelletier,Quesnel,Rochefort,Savary,Tournier,Vidalin,Baldé,Cissé Martel,Duvernay,Guillemot,Maillard,Rousselin,Thibaudeau,Villeneuve',
    skin: '012334455',
    hair: '0001123',
  },
  Egypt: {
    first:
      'Ahmed Amr Eslam Hazem Ibrahim Karim Khaled Mahmoud Marwan Mostafa Nabil Omar Ramy Seif Tarek Youssef Ziad',
    last: 'Abdelrahim,Ashour,Badawy,El Deeb,El Naggar,El Sherbiny,Fahmy,Galal,Hamdy,Helmy,Kamel,Lotfy,Mansour,Nassar,Ragab,Saad,Sabry,Shawky,Tantawy,Wahba,Yassin,Zaki,Barakat,Darwish,Abo Zeid,El Gazzar,El Masry,Farag,Metwally,Sharaf,Abdelhady,Amin,Bahgat,El Banna,El Feky,El Hawary,El Kholy,El Sawy,Ezzat,Fouda,Ghoneim,Hafez,Heikal,Hosny,Khattab,Maher,Moussa,Nagy,Okasha,Radwan,Rashwan,Salama,Seddik,Shehata,Soliman,Taha,Wagdy,Zahran,Aboul Fotouh,El Wakil',
    skin: '2233344',
    hair: '00001',
  },
  Brazil: {
    first:
      'Anderson Breno Caio Davi Éverton Fabrício Guilherme Henrique Igor João Kauã Luan Murilo Otávio Renan Thiago',
    last: 'Amaral,Barreto,Cardoso,Domingues,Esteves,Furtado,Guimarães,Lacerda,Machado,Nogueira,Peixoto,Queiroz,Rezende,Siqueira,Teixeira,Valadares,Xavier,Azevedo,Bittencourt,Camargo,Drummond,Falcone,Garcez,Junqueira,Laranjeira,Mesquita,Sampaio,Vilanova,Aguilar Prado,Bezerra,Coutinhal,Delgado Reis,Evangelista,Fontoura,Goulart,Holanda,Itamarandi,Jardim,Leitão,Monteiro Luz,Neiva,Ornelas,Padilha,Quintela,Ramalho,Sarmento,Tenório,Uchoa,Vasconcelos,Zanetti Melo,Arantes,Brandão,Caldeira,Feitosa,Linhares,Pimentel',
    skin: '1223344455',
    hair: '0000112',
  },
  Argentina: {
    first:
      'Agustín Bautista Ciro Emiliano Facundo Gastón Joaquín Lautaro Matías Nahuel Ramiro Santiago Tomás Valentín',
    last: 'Acuña Paz,Bustos,Carrizo,Echeverri,Ferreyra,Godoy,Ledesma,Maidana,Olivera,Pereyra,Quiroga,Rivarola,Sosa,Toledo,Villalba,Zárate,Arrieta,Benavídez,Albarracín,Basualdo,Cabrales,Dellepiane,Etchegoyen,Farías,Gorostiza,Larralde,Ojeda,Urquiza,Aranguren,Barrera Luna,Cabral Ruiz,Dominici,Escalada,Funes,Gallegos,Herrera Paz,Iriarte,Juárez Sol,Lamadrid,Miralles,Navarrini,Oviedo Cruz,Pellegrino,Quinteros,Robaina,Salvatori,Troncoso,Uriarte,Vergara,Yacob,Alderete,Bordagaray,Cisneros,Duarte Gil,Lucero,Mansilla',
    skin: '11223',
    hair: '0001123',
  },
  Portugal: {
    first:
      'Afonso Bernardim Diogo Duarte Fábio Gonçalo Leandro Martim Nelson Rafael Rodrigo Simão Tiago Vasco',
    last: 'Abrantes,Bettencourt,Calado,Falcão,Gouveia,Lameiras,Meireles Pinto,Novais,Pacheco,Quaresma Dias,Salgueiro,Tavares,Varela,Antunes,Carvalhal,Magalhães,Arroja,Barradas,Casimira,Damásio,Espada,Fontinha,Lourosa,Mourinha,Penedo,Rebelo,Serrano,Valadas,Almada,Bragança,Cabrita,Delgadinho,Estrela,Figueiral,Graça Lima,Horta Nunes,Janeiro,Loureiro,Madureira,Negrão,Osório,Portela,Quintas,Ribeirinho,Seabra,Teixeirinha,Vilarinho,Xavier Mota,Amorim Leal,Barroso,Caeiro,Fragoso,Lobato,Moutela,Pestana,Sobral',
    skin: '1122344',
    hair: '0001112',
  },
  Netherlands: {
    first: 'Bram Daan Floris Gijs Jesper Joost Lars Mees Pepijn Quinten Ruben Sem Thijs Xander',
    last: 'Achterberg,van den Bosch,Cornelissen,Dijkgraaf,van Eck,Groeneveld,Hoekstra,Kuipers,van Leeuwen,Meijer,Noordhof,Postma,Rietveld,Schouten,Terpstra,Verhoeven,Wolters,Zandstra,Bakhuizen,Driessen,Eikenaar,Haverkamp,Jonkman,Lubbers,Nijland,Oosterveld,Spijkers,Veenstra,Abbink,Boersma,van Duin,Elzinga,Faber,Geerlings,Hoogland,IJsseling,Jorritsma,Kraaijeveld,Lindeman,Mulderij,van Nes,Oudendijk,Pruim,van Rossum,Sikkema,Tuinstra,Uiterwijk,Vreeland,Wiersma,Zijlstra,Brouwerij,Doornbos,Hulshoff,Koetsier,Roelofsen,Visscherman',
    skin: '00112445',
    hair: '0123345',
  },
  Belgium: {
    first: 'Arne Corentin Dries Elias Gilles Jelle Lander Maxime Robbe Sacha Tibo Wout',
    last: 'Aerts,Boonen,Claessens,De Backer,Declercq,Goossens,Lambrecht,Maes,Nijs,Peeters,Renard,Segers,Thys,Vandamme,Wauters,Adriaens,Bogaerts,Coppens,Dewulf,Engelen,Fierens,Hendrickx,Lemmens,Mertz,Pauwels,Stevens,Verbeke,Baetens,Callebaut,De Smedt,Everaert,Franckx,Geeraerts,Huybrechts,Janssens Roel,Kerkhofs,Lippens,Michiels,Nuyens,Opdebeeck,Pirlet,Roelandt,Steurs,Tielens,Uytterhoeven,Van Hecke,Willems Lars,Bodart,Cuvelier,Delvaux,Hannot,Lejeune,Noirhomme,Wéry',
    skin: '00112445',
    hair: '0123345',
  },
  Morocco: {
    first: 'Adil Anass Bilal Hamza Ilias Jawad Mehdi Nassim Oussama Reda Soufiane Walid Zakaria',
    last: 'Aït Brahim,Belhadji,Benjaafar,Chraibi,El Fassi,El Idrissi,Hadioui,Kabbaj,Lahlou,Mernissi,Ouazzani,Rahmouni,Sefrioui,Tazi,Zerouali,Benchekroun,Bouzidi,Cherkaoui,Daoudi,El Alami,Filali,Guessous,Haddaoui,Jebli,Lamrani,Naciri,Skalli,Amghar,Bennis,Berrada,Boutaleb,Chaoui,Drissi,El Amrani,El Kadiri,El Mansouri,Fassi Fihri,Ghallab,Hajji Amrane,Iraqi Houssaini,Jazouli,Kettani,Laaroussi,Mekouar,Nejjar,Ouahbi,Rguibi,Sabri Alaoui,Skiredj,Slaoui,Tahiri,Touzani,Yaakoubi,Zniber',
    skin: '22333',
    hair: '00001',
  },
  Senegal: {
    first: 'Abdou Aliou Babacar Cheikh Demba Ibou Lamine Mamadou Moussa Ousseynou Pape Serigne',
    last: 'Badiane,Camara,Diatta,Diouf,Faye,Guèye,Kandé,Lô,Mbengue,Ndiaye,Niang,Sagna,Sarr,Seck,Thiam,Badji,Cissokho,Dieng,Fall,Gaye,Kébé,Lèye,Mané Seck,Ndao,Ndour,Sambou,Sonko,Ba Ndoye,Bâ Thierno,Cissé Lo,Coly,Dabo,Diagne,Diémé,Diop Mar,Dramé,Fofana,Goudiaby,Guissé,Kanté Sy,Kouyaté Bal,Ly,Manga,Mbodj,Mendy Bass,Ndong,Ngom,Pouye,Sané Diallo,Sow Malick,Sylla Kane,Tall,Touré Wade,Wagué',
    skin: '5566',
    hair: '0000',
  },
  Nigeria: {
    first: 'Chidi Chukwudi Ebuka Emeka Femi Ifeanyi Kelechi Nnamdi Obinna Segun Tunde Uche',
    last: 'Abiodun,Adeyinka,Balogun,Chukwuemeka,Ekwueme,Eze,Igbokwe,Nwosu,Obaseki,Okafor,Okonkwo,Oladele,Onuoha,Uzoma,Yakubu,Adebisi,Akinola,Bamidele,Danladi,Ezenwa,Ibekwe,Makinde,Nnadi,Obiora,Odukoya,Olawale,Umeh,Achebe,Adewale,Afolayan,Agbaje,Akpan,Amadi,Babatunde,Chinedu,Dike,Ebere,Effiong,Emenike Udo,Fashola,Gbadamosi,Idris,Ikenna,Iwuchukwu,Jaja,Kalu,Lawal,Madueke Obi,Nduka,Ogunleye,Okeke,Olatunji,Sowande,Uwaifo',
    skin: '5566',
    hair: '0000',
  },
  Algeria: {
    first: 'Amine Billel Djamel Farès Haris Ilyes Lyes Nadir Rachid Samir Sofiane Yacine',
    last: 'Amrani,Belkacem,Benaissa,Bouchama,Chergui,Djebbar,Ferhat,Guerroudj,Hamidi,Kaci,Larbi,Mebarki,Ould Ali,Saïdi,Zitouni,Aouadi,Benyoucef,Boulahia,Cherif,Dahmani,Fellahi,Ghezali,Haddad,Khelifi,Meziane,Rezig,Yahiaoui,Abdelli,Aït Yahia,Bekhti,Belaïd,Benhamou,Bensaad,Boudiaf,Brahmi,Chibane,Derradji,Djabali,Fekir Nour,Ghanem,Guendouz,Hadjadj,Issad,Kadri,Kerrar,Laouafi,Mahdjoub,Medjani Omar,Ouali,Rahal,Sahnoun,Taleb,Yahi,Zerrouk',
    skin: '2233',
    hair: '00001',
  },
  Tunisia: {
    first: 'Aymen Bassem Dhia Ferjani Ghaith Hannibal Issam Mortadha Naïm Seifeddine Taha Wajdi',
    last: 'Abidi,Ayari,Ben Salem,Chaouat,Dridi,Gharbi,Jaziri,Kechrida,Laaribi,Mabrouk,Nouri,Rekik,Sliti,Trabelsi,Zouari,Ben Amor,Bouazizi,Chebbi,Daoud,Ferchichi,Guesmi,Hammami,Khelil,Louati,Marzouk,Oueslati,Zribi,Achouri,Baccouche,Belhadj,Ben Achour,Ben Romdhane,Boussetta,Chikhaoui Ali,Dhaouadi Sami,Essid,Fakhfakh,Gafsi,Hamdi Nour,Haj Ali,Jelassi,Kacem,Karoui,Labidi,Maaloul Amir,Mejri,Mzali,Naceur,Romdhane,Sassi Amine,Souissi,Tlili,Yaakoub,Zaghdoud',
    skin: '2233',
    hair: '00001',
  },
  Japan: {
    first: 'Ayumu Daichi Haruki Hinata Kaito Kenta Naoki Ren Riku Shota Sora Takumi Yuto',
    last: 'Aoyama,Fujisawa,Hasegawa,Ishikawa,Kitamura,Matsuda,Nishida,Okamura,Sakamoto,Takeda,Uehara,Watanuki,Yamashiro,Kuroda,Miyake,Arakawa,Endoji,Fukuhara,Hoshino,Inagaki,Katayama,Morikawa,Nakatani,Onodera,Shimizudani,Tsukada,Yoshimori,Asakura,Chiba,Deguchi,Eguchi,Furukawa,Hamasaki,Horiuchi,Igarashi,Kajiwara,Kikuchi,Kobayakawa,Maruyama,Minamoto,Murase,Nagashima,Nomura,Ogawara,Okuda,Saeki,Shibata,Sugawara,Tachibana,Tokugawa,Umezawa,Wakabayashi,Yanagida,Yokota',
    skin: '1112',
    hair: '00001',
  },
  Türkiye: {
    first:
      'Alperen Batuhan Cengizhan Doruk Efe Furkan Görkem Kerem Mert Onur Serhat Taylan Umut Yiğit',
    last: 'Acarlı,Altıntaş,Aydoğdu,Başaran,Bozkurt,Çakmaklı,Çelikel,Demirtaş,Doğruöz,Duranlı,Ekinci,Erdemir,Gökmen,Gündüzalp,Işıklar,Karabulut,Kılıçaslan,Korkut,Külünk,Öztürkmen,Özdemirci,Saygılı,Sönmez,Şahinöz,Taşkıran,Tunçel,Uysal,Ünaldı,Yalçınkaya,Yavuzer,Yıldırımer,Zorlu',
    skin: '11223',
    hair: '000112',
  },
  'Saudi Arabia': {
    first:
      'Abdulaziz Bandar Fahad Faisal Hassan Majed Meshari Mohannad Nawaf Rakan Saud Sultan Turki Yasser',
    last: 'Al Anazi,Al Asiri,Al Bishi,Al Dossari,Al Enezi,Al Fahad,Al Ghamdi,Al Hamdan,Al Harbi,Al Jaber,Al Johani,Al Juhani,Al Khaldi,Al Khathami,Al Maliki,Al Muwashar,Al Mutairi,Al Nakhli,Al Otaibi,Al Qahtani,Al Rashidi,Al Rubaie,Al Ruwaili,Al Sahafi,Al Shahrani,Al Shammari,Al Shehri,Al Subaie,Al Turki,Al Yami,Al Zahrani,Al Zubaidi',
    skin: '2233445',
    hair: '00001',
  },
  'South Korea': {
    first:
      'Do-yun Dong-hyun Gun-woo Hyun-seok Jae-min Ji-ho Joon-young Min-kyu Seung-won Si-woo Tae-oh Woo-jin Ye-jun',
    last: 'Ahn,Baek,Bang,Cha,Choi,Chun,Eun,Gwak,Ham,Heo,Hong,Jeon,Jin,Ki,Kook,Kwak,Ma,Maeng,Min,Moon,Nam,Noh,Ok,Pyo,Ryu,Seo,Shim,Tak,Wang,Yeom,Yoo,Yoon',
    skin: '1112',
    hair: '00001',
  },
  Australia: {
    first: 'Angus Archie Beau Cooper Darcy Flynn Hamish Hudson Jett Lachlan Nash Riley Tyson Zane',
    last: 'Abercrombie,Barraclough,Bellchambers,Cavanagh,Dalziel,Drysdale,Eckersley,Fitzpatrick,Galloway,Gunning,Hargreave,Hollingsworth,Kavanagh,Kingsford,Lonergan,Macarthur,McAllister,Mulcahy,Nankervis,Oakley,Petrakis,Pritchard,Quilty,Rossetto,Sheridan,Stavrou,Trevaskis,Vukovic,Warburton,Whitlam,Yeo,Zammit',
    skin: '001123',
    hair: '0123345',
  },
  'New Zealand': {
    first: 'Ari Blake Caleb Dylan Fergus Jonty Koa Liam Manaia Noah Rawiri Tane Wyatt',
    last: 'Aitcheson,Ballantyne,Carmody,Colquhoun,Dunsford,Eastgate,Fairweather,Gilmour,Harawira,Hendry,Hohepa,Kereama,Lawrie,Mackersey,McKenzie,Ngata,Halloran,Paewai,Penrose,Rangihuna,Rutherglen,Selwyn,Strachan,Taiaroa,Tamihana,Te Awa,Tennant,Tipene,Urquhart,Waaka,Wetere,Whitaker',
    skin: '00112334',
    hair: '01233',
  },
  Uzbekistan: {
    first: 'Abbos Bobur Davron Eldor Farrukh Islom Jasur Laziz Otabek Rustam Sherzod Temur Umid',
    last: 'Abdukhalikov,Akhmedov,Alijonov,Boltaboev,Djalilov,Ergashev,Fayzullaev,Gafurov,Hamidov,Ibragimov,Ismoilov,Jumaev,Kadirov,Kholmatov,Madaminov,Mirzaev,Nazarov,Norkhonov,Oripov,Pulatov,Rakhimov,Rashidov,Sadullaev,Salimov,Tokhirov,Tursunov,Umarov,Usmonov,Vohidov,Yakubov,Yuldoshev,Zokirov',
    skin: '11223',
    hair: '000012',
  },
  Qatar: {
    first: 'Abdulla Ahmad Assim Hamad Jassim Khalifa Mesaad Mubarak Nasser Salem Tamim Yousuf',
    last: 'Al Abdulla,Al Ahrak,Al Ali,Al Ansari,Al Attiyah,Al Baker,Al Bakri,Al Emadi,Al Hajri,Al Haydous,Al Hitmi,Al Jalabi,Al Kaabi,Al Kuwari,Al Mahmoud,Al Mannai,Al Marri,Al Meer,Al Mohannadi,Al Muraikhi,Al Naimi,Al Obaidli,Al Rayyan,Al Sada,Al Sulaiti,Al Tamimi,Al Yafei,Al Yazidi,Boudiaf Said,Fakhroo,Hassan Amer,Jaidah',
    skin: '2233455',
    hair: '00001',
  },
  Uruguay: {
    first:
      'Agustín Bruno Camilo Diego Emiliano Federico Gonzalo Ignacio Joaquín Maximiliano Nahitan Rodrigo Sebastián',
    last: 'Abreu Silva,Alzugaray,Arocena,Barreiro,Bentancourt,Betancur Rey,Bonomi,Burgueño,Caetano,Cardozo Luz,Chiribao,De los Reyes,Etcheverry,Fagúndez,Furtado Paz,Gadea,Iraola,Larrañaga,Laxague,Marichal,Mosquera Sanz,Olaza,Pintos,Piquerez Mar,Recoba Sosa,Rosano,Saravia,Scarone,Techera,Urretavizcaya,Viera,Zeballos',
    skin: '112234',
    hair: '0001123',
  },
  Colombia: {
    first: 'Andrés Brayan Carlos Duván Esteban Felipe Jhon Julián Kevin Luis Nicolás Wilmar Yerson',
    last: 'Agudelo,Angulo Mina,Arboleda,Banguera,Caicedo,Candelo,Castañeda,Chaverra,Cuero,Escobar Roa,Gamboa,Garcés Peña,Grisales,Hinestroza,Ibargüen,Jaramillo,Lerma Cruz,Londoño,Marulanda,Mosquera,Murillo Rey,Ocampo,Palacios Gil,Perea,Quiñones,Rentería,Restrepo,Saldarriaga,Tello,Uribe Sanz,Valoyes,Zapata Luna',
    skin: '2334455',
    hair: '00001',
  },
  'United States': {
    first:
      'Aidan Brody Carter Dominic Everett Grayson Hunter Jaylen Landon Malik Parker Quinn Tristan Wesley',
    last: 'Abernathy,Beckford,Blackwell,Calloway,Castellanos,Delgadillo,Driscoll,Ellsworth,Fairbanks,Gallagher,Hathaway,Holloway,Jamison,Kowalski,Lattimore,Mendenhall,Montgomery,Okafor Reed,Pacheco Lane,Pennington,Ramirez Cole,Rutledge,Sandoval,Santangelo,Shepherd,Stockton,Treadwell,Vandenberg,Whitfield,Winslow,Yarbrough,Zeigler',
    skin: '00112345',
    hair: '0012334',
  },
  Mexico: {
    first: 'Alonso Braulio César Édson Fidel Gael Heriberto Iván Jesús Leonel Omar Raymundo Uriel',
    last: 'Aguirre Luna,Alcántara,Barragán,Bañuelos,Calderón Ríos,Cervantes Mota,Covarrubias,De la Garza,Elizondo,Espinoza Rey,Galindo,Gurrola,Huerta Paz,Jáquez,Lizárraga,Maldonado Cruz,Mendívil,Montemayor,Nájera,Ordaz,Palafox,Quezada,Rentería Sol,Saldívar,Santillán,Tamayo,Tovar,Urquidi,Valdivia,Villaseñor,Zamudio,Zepeda',
    skin: '1223334',
    hair: '00001',
  },
  Canada: {
    first:
      'Alistair Brayden Connor Devon Ethan Gavin Isaiah Jacob Kamal Logan Mathieu Nolan Tyrell',
    last: 'Archambault,Beauregard,Boisvert,Cameron Lee,Campeau,Charlebois,Desrosiers,Dhillon,Fraser Hall,Gagnon,Grewal,Hutchings,Kamara Blake,Lachance,Lafrenière,MacIsaac,MacKinnon,Marleau,McNamara,Moreau Dean,Osei,Pelletier Roy,Quesnelle,Robichaud,Sidhu,Sinclair,St-Laurent,Tremblay,Vaillancourt,Wainwright,Whalen,Zielinski',
    skin: '001123455',
    hair: '0123345',
  },
};

/** Where the players of a league come from. A country that is named twice sends twice as many. */
export const LEAGUE_ORIGINS: Readonly<Record<number, string>> = {
  2021: 'England,England,England,England,England,France,Brazil,Netherlands,Portugal,Spain,Belgium,Nigeria,Senegal,Argentina,Japan,Egypt',
  2014: 'Spain,Spain,Spain,Spain,Spain,Spain,Argentina,Brazil,France,Portugal,Morocco,Uruguay',
  2002: 'Germany,Germany,Germany,Germany,France,Netherlands,Belgium,Japan,Türkiye',
  2019: 'Italy,Italy,Italy,Italy,Argentina,France,Brazil,Netherlands,Nigeria',
  9001: 'Egypt,Egypt,Egypt,Egypt,Egypt,Egypt,Egypt,Egypt,Tunisia,Morocco,Nigeria,Algeria',
  2003: 'Netherlands,Netherlands,Netherlands,Netherlands,Belgium,Morocco,Japan',
  2017: 'Portugal,Portugal,Portugal,Portugal,Brazil,Brazil,Argentina,Colombia,Senegal',
  9002: 'Türkiye,Türkiye,Türkiye,Türkiye,Türkiye,Brazil,Nigeria,Algeria',
  9003: 'Saudi Arabia,Saudi Arabia,Saudi Arabia,Saudi Arabia,Brazil,France,Morocco',
};
