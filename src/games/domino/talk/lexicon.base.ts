import { entries, type Lexicon } from './lexiconEntries';

/** What people type most, by tone: in Arabic letters, in Franco-Arabic and in English. */
export const baseLexicon: Lexicon = {
  brag: {
    ar: entries(`
      سهله, كسبت, كسبان, فزت, فايز, البطل, الملك, المعلم, اسطوره, محترف, الاقوي, الاحسن, الافضل,
      هكسب, اتفرج واتعلم, انا البطل, انا الملك, انا الاحسن, انا كسبان, انا كسبت, محدش يغلبني,
      محدش زيي, محدش يقدر عليا, الجيم بتاعي
    `),
    fr: entries(`
      sehla, kasabt, kasban, fozt, fayez, elmalek, elbatal, ostora, m3allem, haksab, haksabak,
      haksabko, hafooz, etfarag wet3allem, ana elbatal, ana elmalek, ana ela7san, ana kasban,
      ana kasabt, ma7adesh yeghlebny, ma7adesh zayy, ma7adesh ye2dar 3alaya
    `),
    en: entries(`
      easy, ez, winning, winner, won, champion, champ, king, boss, legend, unbeatable,
      unstoppable, undefeated, pro, master, watch and learn, game over, im winning, i win,
      i won, i am winning, too easy, so easy, easy win, easy game, easy peasy, piece of cake,
      im the best
    `),
  },
  insult: {
    ar: entries(`
      غشاش, حرامي, غبي, حمار, فاشل, اهبل, عبيط, خايب, تافه, سخيف, رخم, غلس, بايخ, زفت, زباله,
      وحش, وحشه, سيء, حيوان, كلب, بهيم, اسكت, اخرس, انكتم, قرف, مقرف, كداب, لعبك وحش, لعبك زفت,
      لعبك زباله, مبتفهمش حاجه, مبتعرفش تلعب, مش بتعرف تلعب, سد بقك
    `),
    fr: entries(`
      ghesh, ghashash, 7aramy, ghaby, 7omar, fashel, ahbal, 3abeet, khayeb, tafeh, sakheef,
      rekhem, ghels, bayekh, zeft, zebala, we7esh, we7sha, 7ayawan, kalb, baheem, eskot, ekhras,
      enkatem, 2araf, le3bak we7esh, le3bak zeft, le3bak zebala, mabtefhamsh 7aga,
      mabte3rafsh tel3ab, sed bo2ak
    `),
    en: entries(`
      cheater, cheating, idiot, shit, stupid, dumb, noob, loser, losers, fool, trash, garbage,
      rubbish, clown, donkey, useless, terrible, awful, horrible, pathetic, bad, worst, weak,
      crap, damn, hell, moron, muppet, shut up, you suck, you stink, get lost, go away, go home,
      go to hell, screw you
    `),
  },
  friendly: {
    ar: entries(`
      شكرا, مبروك, حلو, جميل, تسلم, اهلا, مرحبا, سلام, حبيبي, صاحبي, بالتوفيق, معلش, اسف, كويس,
      متشكر, ميرسي, متشكره, تسلمي, تسلموا, لعبه حلوه, دور حلو, جيم حلو, حظ سعيد, شكرا ليك,
      الف مبروك, الف شكر, يا بطل, يا معلم, صباح الخير, مساء الخير, السلام عليكم, وعليكم السلام
    `),
    fr: entries(`
      7elw, shokran, mabrouk, merci, teslam, ahlan, mar7aba, salam, 7abiby, sa7by, beltawfe2,
      ma3lesh, asef, sorry, kwayes, gameel, 7elwa, teslamy, le3ba 7elwa, door 7elw, 7az sa3eed,
      shokran leek, alf mabrouk, alf shokr, ya batal, ya m3allem, saba7 elkheir, masa2 elkheir,
      elsalam 3aleko, ma3a elsalama, tesba7 3ala kheir
    `),
    en: entries(`
      gg, congrats, thanks, good, nice, great, cool, lovely, hello, hi, hey, bye, sorry, cheers,
      welcome, wp, gl, hf, glhf, good game, good luck, well played, thank you, GG all,
      thank you all, thanks a lot, many thanks, good morning, good evening, good night,
      have fun, have a nice day, nice game, great game
    `),
  },
  taunt: {
    ar: entries(`
      خايف, نايم, زهقت, كسلان, وريني, خايفه, خايفين, بس كده, هو ده بس, ده اخرك, كل اللي عندك,
      ده كل اللي عندك, وريني شطارتك, فين شطارتك, فين اللعب, هات اللي عندك, هات اخرك, مستني ايه,
      لسه بتفكر, صحي النوم, انت نمت, خايف مني
    `),
    fr: entries(`
      khayef, nayem, zehe2t, kaslan, warreeny, khayfeen, bas keda, howa da bas, da akhrak,
      kol elly 3andak, da kol elly 3andak, warreeny shatartak, feen shatartak, feen elle3b,
      hat elly 3andak, hat akhrak, mestanny eh, lessa betfakkar
    `),
    en: entries(`
      slow, sleepy, scared, afraid, nervous, shy, sleeping, asleep, is that all, come on,
      bring it on, is that the best you can do, is that it, thats all, thats it, bring it,
      is that your best, what else, now what, what now, show me, show me more,
      show me what you got
    `),
  },
  laugh: {
    ar: entries(`
      هه, هاها, ضحكتني, ضحك, مضحك, هاهاها, هيهي, هموت من الضحك, فطست من الضحك, دمك خفيف
    `),
    fr: entries(`
      da7a2tny, haha, hahaha, lol, lool, lmao, rofl, hehe, hihi, xd, hoho, ha ha,
      hamoot men elde7k, fatast men elde7k
    `),
    en: entries(`
      haha, hahaha, lol, lool, lmao, rofl, funny, hehe, hihi, xd, hoho, ha ha, so funny,
      too funny, very funny, thats funny, thats hilarious, im dying
    `),
  },
  respect: {
    ar: entries(`
      احترامي, احترام, برافو, عاش, جامد, شاطر, عبقري, فنان, كل الاحترام, تسلم ايدك, لعبت حلو,
      لعبت صح, لعبه ذكيه, حركه حلوه, مش وحش, مش بطال, ارفع القبعه, برافو عليك, تستاهل الفوز,
      عاش يا بطل
    `),
    fr: entries(`
      e7termy, ehtramy, e7teram, 3ash, gamed, shater, 3ab2ary, la3abt 7elw, kol el e7teram,
      teslam eedak, la3abt sa7, le3ba zakeya, 7araka 7elwa, mesh we7esh, mesh battal,
      bravo 3aleek, testahel elfoz
    `),
    en: entries(`
      respect, bravo, impressive, brilliant, excellent, clever, smart, well done, not bad,
      hats off, nice move, good move, great move, smart move, what a move, good job, great job,
      nice job, you deserve it, well deserved, fair play, fair enough, great play
    `),
  },
  bet: {
    ar: entries(`
      ريماتش, تحدي, رهان, اراهنك, بتحداك, انتقام, نعيدها, ضعف او مفيش, دور كمان, دور تاني,
      جيم كمان, جيم تاني, نلعب تاني, مره كمان, لعبه كمان, قبلت التحدي
    `),
    fr: entries(`
      rematch, ta7ady, rehan, arahnak, bat7addak, enteqam, de3f aw mafeesh, door kaman,
      door tany, game kaman, game tany, nel3ab tany, marra kaman, le3ba kaman, 2abelt elta7ady
    `),
    en: entries(`
      rematch, bet, bets, wager, revenge, challenge, stakes, gamble, double or nothing,
      one more round, one more game, one more, another round, another game, play again,
      lets play again, i accept, challenge accepted, wanna bet, i bet, i bet you, loser pays
    `),
  },
  calm: {
    ar: entries(`
      يلا, دورك, العب, بسرعه, اهدي, براحتك, استني, اصبر, ركز, كفايه, خلصنا, يلا بقي, يلا العب,
      الدور عليك, العب بقي, خد وقتك, علي مهلك, كفايه كلام, بطل كلام, اهدي شويه, يلا بينا
    `),
    fr: entries(`
      yalla, dorak, el3ab, besor3a, ehda, bera7tak, estanna, osbor, rakkez, kefaya, yalla ba2a,
      yalla el3ab, eldoor 3aleek, el3ab ba2a, khod wa2tak, 3ala mahlak, kefaya kalam,
      battal kalam, ehda shwaya
    `),
    en: entries(`
      hurry, faster, quick, quickly, calm, relax, chill, patience, your turn, hurry up,
      take it easy, your move, its your turn, play already, just play, lets play, calm down,
      take your time, slow down, chill out, we are waiting, no rush, hold on
    `),
  },
};
