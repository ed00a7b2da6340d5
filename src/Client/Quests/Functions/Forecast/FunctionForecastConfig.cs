/// <summary>A function that is announced before it opens. The rows stand in the order in which the game looks for the next one.</summary>
public class FunctionForecastConfig : TableRow<FunctionForecastConfig>
{
    public const int Announced = 1;

    public int FuncId;
    /// <summary>What one gets when it has opened: a JSON object of jobs and things.</summary>
    public string Award;
    public string FuncName;
    /// <summary>From this level on the main interface speaks of it.</summary>
    public int OpenLevel;
    public string Describe, FuncIconKey, DetailDescribe, OpenDescribe, Icon, Content;
    public int DisplayLevel, Display, RedPointLV, RedPointPercentage;
    /// <summary>At this level the list comes by itself; below 1 neither for this function nor for a later one.</summary>
    public int FrameLevel;
    public int OpenNumber;

    /// <summary>The first announced function that is closed and that the hero is old enough to hear of.</summary>
    internal static FunctionForecastConfig? Coming() =>
        All().Find(static row => !FuncOpen.Instance.IsFuncOpen(row.FuncId) && row.OpenLevel <= PlayerDatas.Instance.baseData.LV
            && row.Display == Announced);

    static List<FunctionForecastConfig>? all;
    /// <summary>In the order of the file. They are asked for before every look at the next function.</summary>
    internal static List<FunctionForecastConfig> All() => all is { Count: > 0 } known ? known : all = GetValues();
}
