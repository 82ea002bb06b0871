import { entries, type Lexicon } from './lexiconEntries';

/** More of what people type. A text belongs to one tone alone. */
export const extraLexicon: Lexicon = {
  brag: {
    ar: entries(`
      هكسبك, هكسبكم, هفوز, هغلبك, هغلبكم, غلبتك, غلبتكم, كسبتكم, كسبناها, قفلتها, خلصتها,
      ضمنتها, اتعلموا, اتفرجوا, ملعبي, فوزت, الدور بتاعي, الترابيزه بتاعتي, اللعبه خلصت,
      هنكسب, في جيبي, سهله اوي, سهله جدا, هكسب الدور, هكسبكم كلكم, ملك الدومينو,
      دايما بكسب, مفيش زيي, علمتكم اللعب
    `),
    fr: entries(`
      haghlebak, haghlebko, ghalabtak, ghalabtoko, mo7taref, ela7san, ela2wa, khallastaha,
      damentaha, 2afaltaha, et3allemo, etfarrago, baksab, kasabna, kasabtoko, sahla,
      elgame bta3y, eldoor bta3y, eltarabeza bta3ty, elle3ba khelset, fe geeby, sehla awy,
      sehla gedan, haksab eldoor, malek eldomino, dayman baksab, mafeesh zayy, ana elm3allem
    `),
    en: entries(`
      dominating, domination, crushed, crushing, destroyed, owned, victory, victorious,
      invincible, flawless, untouchable, smashed, expert, effortless, outplayed, outclassed,
      ezpz, ggez, dominated, smashing, i am the best, im the king, im the champion,
      im unstoppable, im on fire, you cant beat me, nobody beats me, nobody can stop me,
      i never lose, i always win, bow down, my table, this is my table, this game is mine,
      i own this table, ill crush you, i will crush you, i will win, i got this
    `),
  },
  insult: {
    ar: entries(`
      جبان, جاهل, خسران, ضعيف, غبيه, فاشله, حماره, عبيطه, هبله, خايبه, خيبه, تافهه, سخيفه, رخمه,
      غلسه, بايخه, مقرفه, نيله, هباب, بهيمه, بقره, جاموسه, جحش, خروف, تنح, جاهله, جبانه, كدابه,
      نكره, مهزله, ضعيفه, اخرسي, اتكتم, اسكتي, اقفل بقك, اسكت خالص, روح نام, غور من هنا,
      امشي من هنا, دمك تقيل, مخك فاضي, ايه القرف ده, اوحش لاعب, لعب زباله, بلا نيله
    `),
    fr: entries(`
      mo2ref, kaddab, gaban, gahel, khasran, da3eef, ghabeya, fashla, 7omara, 3abeeta, habla,
      khayba, sakheefa, rekhma, ghelsa, bayekha, neela, hebab, bahema, ba2ara, gamousa, ga7sh,
      kharouf, tene7, gabana, kaddaba, mahzala, da3eefa, ekhrasy, etkatem, eskoty, lakhma,
      baleed, e2fel bo2ak, eskot khales, roo7 nam, ghoor men hena, emshy men hena,
      dammak te2eel, mokhak fady, eh el2araf da
    `),
    en: entries(`
      sucks, suck, liar, jerk, fuck, wtf, stfu, bullshit, foolish, dummy, worthless, crappy,
      dammit, pig, rat, embarrassing, disgrace, disgusting, hopeless, clueless, brainless,
      silly, lame, sucker, toxic, annoying, amateur, rookie, failure, fail, blockhead, numpty,
      twit, nonsense, ridiculous, piss off, worst player, worst player ever, waste of time,
      what a joke, no brain, learn to play, you cant play, be quiet, shut your mouth
    `),
  },
  friendly: {
    ar: entries(`
      حبايبي, صديقي, اصحابي, مبارك, تمام, موفق, موفقين, اسفه, سوري, عفوا, العفو, وداعا, حلوه,
      جميله, ممتع, ممتعه, لذيذ, كويسه, عسل, حلوين, نورت, منور, منورين, ازيك, ازيكم, باي,
      نورتونا, مشكور, مع السلامه, تصبح علي خير, تصبحوا علي خير, نشوفكم بكره, اهلا وسهلا,
      اهلا بيكم, عامل ايه, عاملين ايه, ربنا يوفقك, الله يبارك فيك, حقك عليا, ولا يهمك, مش مشكله,
      انا اسف, مساء الفل, صباح النور, مساء النور, يا باشا, شكرا علي اللعب
    `),
    fr: entries(`
      habibi, 7abayby, mabrook, mobarak, mowafa2, asfa, 3afwan, gameela, lazeez, momte3, 3asal,
      nawart, menawar, ezayak, ezayko, 7elween, as7aby, motshaker, nawarto, ma3lsh, mashkoor,
      ahlan wa sahlan, 3amel eh, 3amleen eh, rabena yewaffa2ak, 7a2ak 3alaya, wala yehemmak,
      mesh moshkela, ana asef, etbasatt ma3ako, shokran ya gama3a, saba7 elnoor, yom sa3eed,
      ya basha, 7abibi
    `),
    en: entries(`
      ggwp, thx, ty, congratulations, awesome, amazing, wonderful, sweet, goodbye, goodnight,
      apologies, friend, friends, buddy, mate, bro, dear, enjoy, enjoyed, fun, glad, happy,
      hooray, yay, pleasure, beautiful, peace, thankyou, nice to meet you,
      nice playing with you, fun game, love this game, i love this game, see you, see you later,
      see you soon, see you tomorrow, take care, how are you, my friend, my bad, no problem,
      no worries, all the best, best of luck, what a game, nice one, good one, im sorry,
      bless you, thanks for the good game
    `),
  },
  taunt: {
    ar: entries(`
      مرعوب, نايمين, نعسان, سلحفاه, زهقان, مكسوف, وروني, جربني, متخافش, قلقان, هتعيط, اتاخرت,
      خايف ليه, مالك ساكت, ساكت ليه, ده اخركم, بس كده يعني, وريني هتعمل ايه, هتعمل ايه,
      هتعمل ايه دلوقتي, ايه رايك بقي, ايه رايك دلوقتي, انتوا نمتوا, خايفين ليه, مستنيين ايه,
      بتفكر في ايه, لو تقدر, لو جدع, طلع اللي عندك, فين الباقي, عندك حاجه تاني, تعبت ولا ايه,
      زعلت ولا ايه, هتعيط دلوقتي, قلقان ليه, اتغلبت
    `),
    fr: entries(`
      mar3oob, naymeen, na3san, sol7efa, zah2an, warroony, garrabny, matkhafsh, 2al2an,
      hat3ayyat, sa7 elnoom, enta nemt, khayef menny, khayef leh, malak saket, saket leh,
      da akhroko, bas keda ya3ny, hate3mel eh, hate3mel eh delwa2ty, eh ra2yak ba2a,
      eh ra2yak delwa2ty, ento nemto, khayfeen leh, betfakkar fe eh, law te2dar, law gada3,
      talla3 elly 3andak, feen elba2y, 3andak 7aga tany, te3ebt wala eh, ze3elt wala eh,
      hat3ayyat delwa2ty
    `),
    en: entries(`
      bored, boring, yawn, worried, crying, cry, chicken, snail, turtle, lazy, coward, sweating,
      shaking, dont be shy, dont be scared, are you scared, are you afraid, are you sleeping,
      are you asleep, wake up, still thinking, scared yet, try me, try harder, you wish,
      in your dreams, dream on, keep dreaming, nice try, make me, whats wrong,
      cat got your tongue, do your worst, giving up already, had enough, cry about it, cry more,
      what are you waiting for
    `),
  },
  laugh: {
    ar: entries(`
      ضحكت, بضحك, بنضحك, بيضحك, مضحكه, ضحكتوني, موتني, فطست, فطستني, هموت, مسخره, نكته, كوميدي,
      لول, خخ, بطني وجعتني, ضحكتني اوي, نكته حلوه, مش قادر اتنفس, ايه الكوميديا دي,
      موتني من الضحك
    `),
    fr: entries(`
      heh, de7ekt, bad7ak, mod7ek, mod7eka, mawwetny, fatast, hamoot, maskhara, nokta, bned7ak,
      de7k, beyed7ak, etda7akt, lul, dammak khafeef, batny waga3etny, da7a2tny awy, nokta 7elwa,
      mesh 2ader atnaffes
    `),
    en: entries(`
      heh, hilarious, laughing, laugh, joking, kidding, jokes, hahahaha, hehehe, roflmao, hah,
      bahaha, muahaha, teehee, kek, funniest, laughed, laughs, giggle, giggling, chuckle,
      comedy, comedian, lolol, im dead, cant stop laughing, laughing so hard, you crack me up,
      made me laugh, you made me laugh, laugh out loud, cant breathe, just kidding, just joking,
      good joke, made my day, crying with laughter, dying of laughter
    `),
  },
  respect: {
    ar: entries(`
      استاذ, تستاهل, ذكي, ممتاز, رايع, جامده, شاطره, شاطرين, خطير, مذهل, محترم, موهوب, تستاهلها,
      خطيره, لعبه جامده, لعبه عبقريه, حركه ذكيه, ليك احترامي, عاش يا وحش, تسلم الايادي,
      لعبتها صح, برفعلك القبعه, تستاهل المكسب, مش وحش خالص, ايه الجمال ده, ايه الحلاوه دي,
      الله عليك, لعب نضيف, لعب عالي, مستوي عالي, جدع, لعبك حلو, لعبك جامد, لعبك عالي,
      بتلعب حلو
    `),
    fr: entries(`
      fannan, ostaz, testahel, zaky, momtaz, gamda, shatra, khateer, mo7taram, mawhoob,
      testahelha, mozhel, 3ash ya batal, le3ba gamda, 7araka zakeya, arfa3 el2obba3a,
      3ash ya wa7sh, teslam elayady, la3abtaha sa7, testahel elmaksab, eh elgamal da,
      eh el7alawa de, eh elshatara de, le3b nedeef, le3b 3aly, mostawa 3aly, le3bak 7elw,
      le3bak gamed, le3bak 3aly, btel3ab 7elw, btel3ab kwayes
    `),
    en: entries(`
      skill, skills, deserved, kudos, wow, perfect, genius, superb, masterful, skilled,
      talented, talent, props, wooow, outstanding, incredible, magnificent, salute, classy,
      nice play, good play, smart play, clever move, clever play, brilliant move,
      hats off to you, what a play, you deserved it, you deserve the win, nice work, good work,
      great work, strong play, strong move, you are good, youre good, you are great,
      you are strong, you play well, you played well, you are the best, youre the best,
      better than me, much respect, mad respect, big respect, i respect that, respect to you,
      i salute you, take a bow, credit to you, top player, great player, good player,
      smart player, that was smart, im impressed, didnt see that coming, i tip my hat,
      you played that very well
    `),
  },
  bet: {
    ar: entries(`
      اعاده, راهن, اراهن, تحدى, نراهن, براهن, بتحداكم, اتحداك, اتحداكم, نتحدي, هنتقم, تاري,
      عيدها, مراهنه, التحدي, موافق, كمان دور, كمان جيم, مره تانيه, نلعب كمان, لعبه تانيه,
      نعيد الدور, نعيد اللعبه, نعيد الجيم, عايز اعاده, عايز ريماتش, عايز انتقم, هاخد تاري,
      تراهن علي ايه, تراهن بكام, الخسران يحاسب, الخسران يدفع, الخسران يعزم, الخسران عليه الشاي,
      الحساب علي مين, علي الشاي, علي القهوه, انا قابل, انا قدها
    `),
    fr: entries(`
      ne3eedha, e3ada, rahen, arahen, nerahen, barahen, bat7addako, at7addak, hanta2em, tary,
      3eedha, morahna, netrahen, elta7ady, mowafe2, kaman door, kaman game, marra tanya,
      nel3ab kaman, le3ba tanya, ne3eed eldoor, ne3eed elle3ba, 3ayez e3ada, 3ayez rematch,
      3ayez antakem, hakhod tary, terahen bekam, elkhasran ye7aseb, elkhasran yedfa3,
      elkhasran ye3zem, 3ala elshay, 3ala el2ahwa, ana 2abel, ana 2addaha, eldoor elfasel
    `),
    en: entries(`
      dare, again, betting, payback, replay, encore, stake, wagers, gambling, challenged,
      accepted, avenge, rematches, avenged, its on, game on, one more time, go again,
      lets go again, i want a rematch, i want revenge, best of three, best of five, im all in,
      all in, want to bet, lets bet, make a bet, place your bets, loser pays the bill,
      i accept the challenge, youre on, next round, next game, same again, double it,
      give me one more chance
    `),
  },
  calm: {
    ar: entries(`
      انجز, العبي, العبوا, اسرع, استعجل, اخلص, خلصونا, انجزوا, اهدوا, هدوء, بهدوء, براحه,
      بالراحه, استنوا, اصبروا, الصبر, ركزوا, كمل, كملوا, روق, مستنيينك, يلا بسرعه, دورك انت,
      عليك الدور, خلصنا بقي, اخلص بقي, كلنا مستنيين, بلاش كلام, بطل رغي, واحده واحده, روق دمك,
      هدي اعصابك, استني شويه, استني دورك, ثانيه واحده, دقيقه واحده, لحظه واحده, خليك هادي,
      نركز شويه, نلعب بقي
    `),
    fr: entries(`
      khallasna, engez, el3aby, el3abo, esta3gel, ekhlas, engezo, ehdo, hodoo2, bera7a, estanno,
      osboro, rakkezo, kammel, kammelo, raw2, mestanneenak, asra3, yalla beena, yalla besor3a,
      dorak enta, khallasna ba2a, ekhlas ba2a, kollena mestanneen, balash kalam, battal raghy,
      wa7da wa7da, raw2 dammak, haddy a3sabak, estanna shwaya, estanna dorak, sanya wa7da,
      de2ee2a wa7da, khaleek hady
    `),
    en: entries(`
      patient, focus, wait, waiting, enough, quiet, slowly, breathe, fast, quicker, calmly,
      relaxed, concentrate, hush, pause, continue, lets go, less talk, please hurry, play now,
      keep playing, move on, lets move on, go on, get on with it, speed up, im waiting,
      still waiting, dont rush, no hurry, cool down, settle down, be patient, stay calm,
      keep calm, deep breath, less talking, stop talking, enough talk, enough talking,
      talk less, talk less play more, one moment, one second, one minute, give me a minute
    `),
  },
  cheat: {
    ar: entries(`
      غشاش, هاكر, حرامي, غش, بتغش, بيغش, نصاب, متفقين, مترتبه, مستحيل, غشيت, بتغشوا, بيغشوا,
      غشاشين, غشاشه, الغش, نصابين, نصب, سرقه, سرقت, بتسرق, مسروق, تهكير, مهكر, اتفاق, تلاعب,
      متلاعب, مزور, تزوير, مطبوخه, بتبص, بطل غش, كفايه غش, بلاش غش, مين بيغش, شايف زهري,
      بتبص في زهري, انتوا متفقين, اللعبه مترتبه, اللعبه مطبوخه, فيه حاجه غلط, ده غش, مش طبيعي,
      مش معقول, ازاي كده, كل مره كده, عارف زهري
    `),
    fr: entries(`
      ghashash, hacker, 7aramy, ghesh, betghesh, beyghesh, nassab, mettef2een, metrattebba,
      mosta7eel, ghasheet, betghesho, ghashasheen, nasb, ser2a, bteser2, tahkeer, battal ghesh,
      kefaya ghesh, balash ghesh, meen beyghesh, shayef zahry, ento mettef2een,
      elle3ba metrattebba, elle3ba matbookha, fe 7aga ghalat, da ghesh, mesh tabee3y,
      mesh ma32ool, ezzay keda
    `),
    en: entries(`
      rigged, cheater, cheating, hacker, cheat, cheats, cheated, hack, hacked, hacking, scam,
      fraud, fake, thief, stolen, robbed, peeking, suspicious, unfair, impossible, cheaters,
      hacks, hackers, scammer, scammed, stealing, robbery, peeked, you can see my tiles,
      something is wrong, stop cheating, dont look at my tiles, you cheat, so unfair,
      what a scam, who is cheating, you cheated, you are cheating, youre cheating,
      thats cheating, thats not fair, not fair, no way, thats impossible, how is that possible,
      every single time, you see my tiles, you know my tiles, bots know my tiles,
      something is off, something fishy, its rigged, this is rigged, the game is rigged,
      working together, marked tiles, same tiles every time
    `),
  },
  luck: {
    ar: entries(`
      محظوظ, الحظ, حظ, حظك, حظي, صدفه, محظوظه, محظوظين, بختك, بالحظ, منحوس, مجرد حظ, حظ بس,
      كله حظ, حظك حلو, حظك نار, حظي وحش, يا بختك, الحظ معاك, ضربة حظ, حظ سيئ, معاك الحظ,
      الحظ معايا, مفيش حظ, ماليش حظ, يا حظك, زهرك حلو, زهري وحش, قطع حلوه, قطع وحشه, حظي زفت,
      حظ المبتديين, صدفه بحته, بالصدفه كده, جالك زهر حلو, زهر حلو, حظ وبس
    `),
    fr: entries(`
      ma7zoz, ma7zooz, 7az, el7az, 7azak, 7azy, sodfa, ma7zoza, ma7zozeen, bakhtak, man7oos,
      mogarrad 7az, 7az bas, kollo 7az, 7azak 7elw, 7azak nar, 7azy we7esh, ya bakhtak,
      el7az ma3ak, darbet 7az, ma3ak el7az, el7az ma3aya, mafeesh 7az, maleesh 7az, ya 7azak,
      zahrak 7elw, zahry we7esh, 7azy zeft, sodfa ba7ta, belsodfa keda, 2eta3 7elwa,
      2eta3 we7sha, 7az mobtade2een
    `),
    en: entries(`
      lucky, luck, unlucky, fluke, chance, luckily, luckiest, luckier, fortunate, unfortunate,
      coincidence, jinxed, fluked, flukes, pure luck, good hand, bad hand, lucky hand,
      good tiles, bad tiles, great tiles, lucky tiles, lucky you, lucky draw, so lucky,
      too lucky, very lucky, just luck, only luck, beginners luck, bad luck, hard luck,
      tough luck, what luck, no luck, great hand, terrible hand, lucky tile, lucky move,
      lucky shot, lucky guess, lucky day, just lucky, youre lucky, dumb luck, blind luck,
      sheer luck, rotten luck, luck is with you, born lucky, by chance, total fluke, all luck,
      your luck, luck is on your side
    `),
  },
};
