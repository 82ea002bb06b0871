import type { Lines } from '../lineLists';

export const flavours: Lines = {
  // opens a line
  prefix_f: `
    يا سلام!
    يا خبر!
    بصوا بقى.
    عموما.
    آه يا ناس.
    بيني وبينكم.
  `,

  // closes a line
  suffix_f: `
    وخلاص.
    على فكرة.
    دنيا بقى.
    وآدي الحال.
    عادي يعني.
    أهو كلام.
  `,

  // opens a line
  prefix_s: `
    من غير زعل.
    كلمة ونص.
    يا عيني!
    شفتوا بقى؟
    بقولكم إيه.
    لا بجد.
  `,

  // closes a line
  suffix_s: `
    وحقكم عليا.
    مش كده؟
    والشاي عليكم.
    وخلصنا.
    أنا قلت أهو.
    بحبكم برضه.
  `,

  // opens a line
  prefix_x: `
    لا مؤاخذة.
    بكل احترام.
    اسمعوا بقى.
    يا نهار أسود!
    يا ساتر!
    سلام سلم!
  `,

  // closes a line
  suffix_x: `
    نورتونا.
    وبس كده.
    يا خسارة.
    ولا إيه؟
    اللي بعده.
    بكل حب.
  `,

  // {v}: what savage lines call people
  vocatives: `
    يا نجم
    يا غبي
    يا فالح
    يا خايب
    يا فاشل
    يا لوح
    يا باشا
    يا حمار
    يا تنح
    يا بليد
  `,
};
