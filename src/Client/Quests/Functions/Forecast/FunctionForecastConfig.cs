/// <summary>A function that is announced before it unlocks. The order of the rows decides which function is the next one.</summary>
public class FunctionForecastConfig : TableRow<FunctionForecastConfig>
{
    public const int AnnouncedDisplay = 1;

    public int FuncId;
    /// <summary>Reward for the unlocked function, as JSON: job → items.</summary>
    public string Award;
    public Dictionary<int, List<Item>> AwardByJob => field ??= ItemCells.ReadByJob(Award);
    public string FuncName;
    /// <summary>From this level on the main interface announces the function.</summary>
    public int OpenLevel;
    public string Describe, FuncIconKey, DetailDescribe, OpenDescribe, Icon, Content;
    public int DisplayLevel, Display, RedPointLV, RedPointPercentage;
    /// <summary>The level at which the list opens by itself. A value below 1 stops the announcements for this function and all later ones.</summary>
    public int FrameLevel;
    public int OpenNumber;

    /// <summary>The next locked function that may be announced at the hero's level.</summary>
    internal static FunctionForecastConfig? FindNext() =>
        All().Find(static row => !FuncOpen.Instance.IsFuncOpen(row.FuncId) && row.OpenLevel <= PlayerDatas.Instance.baseData.LV
            && row.Display == AnnouncedDisplay);

    static List<FunctionForecastConfig>? all;
    /// <summary>In the order of the file. Cached, because each search for the next function needs it.</summary>
    internal static List<FunctionForecastConfig> All() => all is { Count: > 0 } cached ? cached : all = GetValues();
}
