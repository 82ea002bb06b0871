import type { Lines } from '../lineLists';

export const flavours: Lines = {
  // opens a line
  prefix_f: `
    يا سلام!
    يا خبر!
    بص بقى.
    طيب طيب.
    آه يا ناس.
    لا لا لا.
  `,

  // closes a line
  suffix_f: `
    وخلاص.
    ولا إيه؟
    دنيا بقى.
    وآدي الحال.
    دومينو بقى.
    أهو كلام.
  `,

  // opens a line
  prefix_s: `
    يخرب عقلي!
    يادي الهباب!
    يا نهار زفت!
    شفتوا بقى؟
    بلا نيلة.
    لا بجد.
  `,

  // closes a line
  suffix_s: `
    ليلة هباب.
    صح يا بط؟
    هباب وعسل.
    وبلا زفت.
    أنا قلت أهو.
    زهر حمار.
  `,

  // opens a line
  prefix_x: `
    يا داهية!
    يادي القرف!
    اخرسوا بقى.
    يا نهار أسود!
    زفت زفت زفت.
    بلا خيبة.
  `,

  // closes a line
  suffix_x: `
    في داهية بقى.
    قرف لذيذ.
    عالم أغبيا.
    واتفلقوا.
    زبالة فاخرة.
    خيبة وقهوة.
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
