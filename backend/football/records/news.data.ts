/**
 * Headlines, in English and as Egyptian papers write them. {club} is the club that they are about, {rival}
 * the other one, {who} a player, {score} has the club's own goals first.
 */
export interface HeadlineSet {
  won: readonly string[];
  /** By three goals or more. */
  wonBig: readonly string[];
  drew: readonly string[];
  lost: readonly string[];
  goalless: readonly string[];
  next: readonly string[];
  missing: readonly string[];
  doubtful: readonly string[];
  /** On a day like any other. */
  usual: readonly string[];
  sources: readonly string[];
}

export const ENGLISH: HeadlineSet = {
  won: [
    '{who} sends {club} past {rival}: {score}',
    '{club} {score} {rival}: {who} makes the difference',
    'Hard work, three points: {who} and {club} beat {rival} {score}',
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
    '{club} without {who} for the next weeks',
    'Scan brings bad news: {who} out injured, {club} confirm',
  ],
  doubtful: [
    '{club} sweat over {who} before the next match',
    '{who} trains alone: {club} will decide late',
  ],
  usual: [
    '{who} set for new deal at {club}',
    '{club} coach praises {who} after training',
    '{who}: "We can still do something special at {club}"',
    'Why {who} is the heart of {club}',
    'Inside the {club} academy: the next {who}?',
    'A new song for {who}: {club} fans cannot stop singing',
    'Five things we learned from {club} this week',
    'Ticket news: {club} open a new family stand',
    '{who} on pressure, patience and life at {club}',
    '{club} kit man reveals who never folds his shirt',
    '{who} and two others of {club} read to children at a school',
    'The {who} interview: first boots, first coach, first day at {club}',
    'Early alarm clock: {club} move training to the morning',
    '"He hates to lose at cards": {who}, as the {club} dressing room knows him',
    'Long passes, short breaks: what {club} practise these days',
    '{who} gives his boots to a {club} fan in the front row',
  ],
  sources: ['Matchday Wire', 'The Touchline', 'Corner Flag', 'Ninety Minutes Daily'],
};

export const ARABIC: HeadlineSet = {
  won: [
    '{who} يقود {club} للفوز على {rival} {score}',
    '{club} يخطف 3 نقاط غالية من {rival} بهدف {who}',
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
    'كواليس مران {club} الأخير',
    '{club} يعلن موعد طرح تذاكر المباراة القادمة',
    'ناشئو {club} يحلمون بالسير على خطى {who}',
  ],
  sources: ['ملاعب القاهرة', 'خط التماس', 'صافرة البداية'],
};

/** Stands among the headlines of his club and of his country, under one link. */
export const STAR_HEADLINE = '{who} on club and country: "I never say no to a match"';
