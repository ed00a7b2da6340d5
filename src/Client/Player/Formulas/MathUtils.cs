/// <summary>Writes numbers in base 64, because the settings have only a few characters for each skill of the shortcut bar.</summary>
public static class MathUtils
{
    const string Digits = "0123456789abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ+/";

    /// <summary>The sign is dropped.</summary>
    public static string Convert10To64(int number)
    {
        var text = "";
        for (long rest = Math.Abs((long)number); rest > 0; rest /= 64) text = Digits[(int)(rest % 64)] + text;
        return text is "" ? "0" : text;
    }

    /// <summary>0 if the text is invalid or the number too large.</summary>
    public static int Convert64To10(string text)
    {
        long sum = 0;
        foreach (char sign in text.Trim('-').Trim())
        {
            int digit = Digits.IndexOf(sign);
            if (digit < 0) return 0;
            sum = sum * 64 + digit;
            if (sum <= int.MaxValue) continue;
            DebugEx.LogError("超出Int最大值，尝试转换为long类型");
            return 0;
        }
        return (int)sum;
    }
}
