/// <summary>What is left of a beast on each line of its map, as the server tells it beside the number of people there.</summary>
static class BossLineHealth
{
    const int Whole = 100;

    /// <summary>In percent; a beast of which nothing can be read is as good as new.</summary>
    internal static int Of(HA007_tagGCFBLinePlayerCnt.tagGCFBLineInfo line) =>
        Numbers.TryRead(UIHelper.ServerStringTrim(line.ExtraStr ?? ""), out int health) ? health : Whole;
}
