/**
 * Headlines, in English and as Egyptian papers write them. {club} is the club that they are about, {rival}
 * the other one, {who} a player, {score} has the club's own goals first, {title} is what has been won.
 */
export interface HeadlineSet {
  /** First of a finished table. */
  champions: readonly string[];
  /**
   * Used when the last match of a competition has the stage FINAL. The ordinary result headline of
   * that match is dropped, so this is the only one about it. The score has the higher number
   * first.
   */
  wonFinal: readonly string[];
  /**
   * For a lead of one or two goals: 2-1 chooses from here, 4-1 from the next list. {who} is the
   * club's last scorer, own goals aside, or the first of its squad if there is none.
   */
  won: readonly string[];
  /** By three goals or more. */
  wonBig: readonly string[];
  /**
   * Level with goals, such as 1-1; a 0-0 has its own list below.
   */
  drew: readonly string[];
  /**
   * Covers any margin, as there is no separate list for heavy defeats. The club's own goals come
   * first here too, so a defeat reads 0-3 and not 3-0.
   */
  lost: readonly string[];
  /**
   * With one text in a list, each turn gives the same words, and only the clubs differ.
   */
  goalless: readonly string[];
  /**
   * For a match that starts within three days. There is no score yet, so a {score} in these texts
   * would be replaced by nothing. {who} is picked from places 5 to 10 of the squad, counted from
   * zero.
   */
  next: readonly string[];
  /**
   * For injuries that began less than a week ago and whose note doesn't speak of a chance to play.
   * Only {club} and {who} are filled in with something.
   */
  missing: readonly string[];
  /**
   * Chosen when the injury note contains the word "chance", so rewording those notes can move a
   * headline to the list above.
   */
  doubtful: readonly string[];
  /** For a day like any other. Each names a player, so that it reads differently when it comes again. */
  usual: readonly string[];
  /**
   * Picked by club id plus turn, so clubs don't all begin with the same paper: club 61 at turn 10
   * gets 71 % 4 = 3, the last of four. The first English one also signs the headlines about the
   * star player.
   */
  sources: readonly string[];
}

/**
 * Each gap may stand only once in a text, since only its first occurrence is filled, and no list
 * may be empty, since the turn is taken modulo its length. With 20 usual texts and 14 regulars,
 * the same text meets the same player again after 280 turns of 15 hours, which is 175 days. Adding
 * or removing a text changes the order for every club, and so the words of headlines that are
 * already out.
 */
export const ENGLISH: HeadlineSet = {
  champions: [
    'Champions! {club} finish top of the {title} table',
    'Nobody sleeps tonight: {club} are {title} champions',
    '{who} lifts the trophy: {club} are {title} champions',
    '"I will tell my grandchildren," says {who} of {club}, the {title} champions',
  ],
  wonFinal: [
    '{club} win the {title}: {score} against {rival} in the final',
    'The cup is theirs! {who} and {club} beat {rival} {score} and win the {title}',
    '{who} lifts it, {club} sing: {score} against {rival}, and the {title} is theirs',
  ],
  won: [
    '{who} sends {club} past {rival}: {score}',
    '{club} {score} {rival}: {who} makes the difference',
    'Hard work, sweet reward: {who} and {club} beat {rival} {score}',
    '"I just closed my eyes," says {who} after {club} beat {rival}',
  ],
  wonBig: [
    '{club} run riot: {score} against {rival}, and {who} enjoys every minute',
    '{who} leads the dance as {club} take {rival} apart, {score}',
  ],
  drew: [
    '{rival} hold {club}: {score}, and plenty to argue about',
    '{who} scores, but {club} only draw {score} with {rival}',
  ],
  lost: [
    '{club} beaten {score} by {rival}: "We know what went wrong"',
    'A day to forget: {rival} too strong for {club}, {score}',
    '{club} coach after the {score} against {rival}: "That one is on me"',
  ],
  goalless: ['No goals, no winner: {club} and {rival} cancel each other out'],
  next: [
    '{rival} are next: {club} pin their hopes on {who}',
    'Three questions for {club} before they meet {rival}',
    '{who} on {rival}: "We respect them. That is where it ends"',
  ],
  missing: [
    '{club} without {who} for the next few weeks',
    'Scan brings bad news: {who} out injured, {club} confirm',
  ],
  doubtful: [
    '{club} sweat over {who} before the next match',
    '{who} trains alone: {club} to decide late',
  ],
  usual: [
    '{who} set for new deal at {club}',
    '{club} coach praises {who} after training',
    '{who}: "We can still do something special at {club}"',
    'Why {who} is the heart of {club}',
    'Inside the {club} academy: the next {who}?',
    'A new song for {who}: {club} fans cannot stop singing',
    'Five things {who} has learned at {club}',
    '{who} cuts the ribbon: {club} open a new family stand',
    '{who} on pressure, patience and life at {club}',
    '{club} kit man: "{who} has never folded a shirt"',
    '{who} and two {club} team-mates read to schoolchildren',
    'The {who} interview: first boots, first coach, first day at {club}',
    'Early riser: {who} is always first in at {club} training',
    '"He hates losing at cards": {who}, as the {club} dressing room knows him',
    'Long passes, short breaks: {who} on what {club} work on in training',
    '{who} gives his boots to a {club} fan in the front row',
    'The match {who} would play again: a look back with the {club} man',
    'Coffee with {who}: a quiet morning at the {club} training ground',
    '{club} youngsters choose their hero, and it is {who}',
    'What {who} reads on the {club} team bus',
  ],
  sources: ['Matchday Wire', 'The Touchline', 'Corner Flag', 'Ninety Minutes Daily'],
};

/**
 * Used for the clubs that Egyptian papers follow, on even turns; a title also needs a name in the
 * table below. The turn is halved before it chooses a text, so turns 10 and 12 give 5 and 6 and no
 * text is skipped. Lists may differ in length from the English ones, because each is counted by
 * its own length. Some gaps have a prefix written directly before them, which has to stay
 * attached; the finished line goes through joinArabic.
 */
export const ARABIC: HeadlineSet = {
  champions: [
    '{club} بطلًا لـ{title}.. واحتفالات حتى الصباح',
    '{who} يرفع الدرع: {club} يتوج بلقب {title}',
  ],
  wonFinal: [
    '{club} يتوج بلقب {title} بعد الفوز على {rival} {score}',
    '{who} يرفع الكأس: {club} بطل {title}',
  ],
  won: [
    '{who} يقود {club} للفوز على {rival} {score}',
    '{club} يخطف فوزًا غاليًا من {rival} بهدف {who}',
  ],
  wonBig: ['{club} يكتسح {rival} {score} و{who} نجم اللقاء'],
  drew: ['{club} يتعادل مع {rival} {score} في مباراة مثيرة'],
  lost: ['{club} يخسر أمام {rival} {score}.. والمدرب: أتحمل المسؤولية'],
  goalless: ['التعادل السلبي يحسم مواجهة {club} و{rival}'],
  next: ['التشكيل المتوقع لـ{club} أمام {rival}', '{who}: جاهزون لمواجهة {rival} وهدفنا الفوز'],
  missing: ['{club} يفتقد {who} بسبب الإصابة'],
  doubtful: ['{who} يؤدي تدريبات منفردة.. و{club} ينتظر قرار الطبيب'],
  usual: [
    'مدرب {club} يشيد بـ{who} بعد المران',
    '{who}: جمهور {club} هو اللاعب رقم 12',
    '{club} يبدأ مفاوضات تجديد عقد {who}',
    'كواليس مران {club}: {who} يخطف الأنظار',
    '{who} يوقع على قمصان جماهير {club} بعد المران',
    'يوم مع {who} داخل معسكر {club}',
    '{who}: أتعلم شيئًا جديدًا كل يوم في {club}',
    'ناشئو {club} يحلمون بالسير على خطى {who}',
  ],
  sources: ['ملاعب القاهرة', 'خط التماس', 'صافرة البداية'],
};

/** Competitions whose winners Egyptian papers write about; the others are left to the English ones. */
export const ARABIC_TITLES: Readonly<Record<number, string>> = {
  9001: 'الدوري المصري',
  9006: 'كأس العالم',
  9012: 'كأس الأمم الأفريقية',
  9016: 'كأس مصر',
};

/** Each week, one of these is among the headlines of the player's club and national side, under one link. */
export const STAR_HEADLINES: readonly string[] = [
  '{who} on club and country: "I never say no to a match"',
  'Two shirts, one number: {who} and his week between club and country',
  '{who}: "My mother keeps both shirts, and washes neither"',
  'Club coach and national coach agree on one thing: {who}',
  'How {who} rests between two matches: "I sleep, and then I sleep again"',
  '{who} answers fans: "Which anthem do I sing louder? Come and listen"',
  'A suitcase that is never unpacked: on the road with {who}',
  '{who} on the call every player waits for',
];
