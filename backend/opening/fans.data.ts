/** What people write on a player's page. {who} is the family name, {goals} the number of goals so far. */
export const ENGLISH_COMMENTS: readonly string[] = [
  '{goals} goals already. I remember when people laughed at the transfer',
  'First touch like a feather, second touch: goal',
  'Met him at the bakery once. He held the door. 10/10',
  'Best thing about my weekends is number {shirt}',
  'Runs as if the bus were leaving',
  'Give him the armband already',
  'My daughter wants his shirt. So do I',
  'Quiet game last week, but he does the dirty work nobody counts',
  'If {who} starts, I lock the win. Simple',
  'He scores, I spill something. Every single time',
  'Underrated until minute 80, unmarkable after it',
  'That left foot should have its own page',
];

/**
 * Filled in like the English texts, except that {who} becomes the Arabic family name. Each
 * placeholder may stand only once in a text, because only the first one is replaced.
 */
export const ARABIC_COMMENTS: readonly string[] = [
  'لعيب كبير واخلاق اكبر ❤️',
  '{goals} جون ولسه الموسم طويل، ربنا يحميه من العين',
  'ابني سمى السمكة على اسمه',
  'لو {who} اساسي انا قافل التوقع وانا مغمض',
  'الراجل ده بيلعب كورة زي ما جدي بيحكي عنها',
  'شماله تتباع لوحدها في محل دهب',
  'محتاج يباصي اكتر، بس بحبه برضه',
  'رقم {shirt} ده عيلتي التانية',
];

/**
 * This text is filled in with 0 goals, so {goals} would read 0 here. {who} is the only placeholder
 * that it uses.
 */
export const REPORTED_COMMENT =
  'Signed shirts of {who}, real ones!!! Write to me, today only 💸💸💸';
/**
 * Goes into the room as it stands: no placeholder would be filled in here.
 */
export const REPORTED_MESSAGE =
  'CHEAP TICKETS for the next match!!! Write to me, last ones, today only 💸💸💸';
