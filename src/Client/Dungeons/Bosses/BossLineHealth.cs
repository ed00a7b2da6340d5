/// <summary>Reads the boss's health on each line of a map. The server sends it in the extra text of the line's player count.</summary>
static class BossLineHealth
{
    const int FullHealth = 100;

    /// <summary>In percent. It is 100 if the text has no number.</summary>
    internal static int GetHealthPercent(HA007_tagGCFBLinePlayerCnt.tagGCFBLineInfo line) =>
        Numbers.TryRead(UIHelper.ServerStringTrim(line.ExtraStr ?? ""), out int health) ? health : FullHealth;
}
