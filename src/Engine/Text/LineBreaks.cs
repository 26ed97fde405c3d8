namespace Nookery.Engine;

/// <summary>Knows where a line may end.</summary>
static class LineBreaks
{
    const char InvisibleSpace = '\u200B';

    // Thai puts no spaces between words. Spelling gives many joints away; these frequent words supply most of the others.
    [Shared]
    static readonly string[] ThaiWords =
    [
        "ที่", "ของ", "การ", "ความ", "จะ", "คุณ", "ห้อง", "หรือ", "กับ", "จาก", "ด้วย", "ต้อง", "อีก", "ทุก", "ทั้ง", "ถึง", "ยัง", "อยู่",
        "สำหรับ", "รางวัล", "ด่าน", "หัวใจ", "ครั้ง", "ชิ้น", "ฟรี", "ซื้อ", "ก่อน", "หลัง", "สิ่ง", "ตัว", "ช่วย", "ปลด", "พร้อม",
    ];

    public static bool IsSpace(char character) => character is ' ' or '\t' or '\n' or InvisibleSpace;

    /// <summary>Whether a new line may begin with the character at the index.</summary>
    public static bool AllowedBefore(ReadOnlySpan<char> text, int index)
    {
        if (index == 0 || IsSpace(text[index]))
            return false;

        var before = text[index - 1];
        if (IsSpace(before))
            return text[index] != 'ๆ';

        if (before == '-')
            return index > 1 && char.IsLetter(text[index - 2]) && char.IsLetter(text[index]);

        return IsThai(before) && IsThai(text[index]) && IsThaiJoint(text[..index], text[index..]);
    }

    static bool IsThaiJoint(ReadOnlySpan<char> before, ReadOnlySpan<char> after)
    {
        if (IsLeadingVowel(before[^1]))
            return false;

        if (IsLeadingVowel(after[0]) || before[^1] is 'ๆ' or 'ฯ')
            return true;

        foreach (var word in ThaiWords)
        {
            if (after.StartsWith(word) && !before.EndsWith("สิ่ง") && !(before.EndsWith("ตัว") && word == "ช่วย"))
                return true;
        }

        return false;
    }

    static bool IsThai(char character) => character is >= '\u0E01' and <= '\u0E5B';

    static bool IsLeadingVowel(char character) => character is >= 'เ' and <= 'ไ';
}
