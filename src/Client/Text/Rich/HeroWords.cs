/// <summary>The text for the hero's job out of a list of all jobs.</summary>
[RichEvent(RichTextEventEnum.JobLabel)]
sealed class JobWord : TRichTextEvent
{
    public override string GetDisplay(IReadOnlyDictionary<string, string> values) =>
        RecordReading.TryParse(values.GetValueOrDefault("joblabel")) is Newtonsoft.Json.Linq.JArray labels && PlayerDatas.Instance.baseData.Job is >= 1 and var job && job <= labels.Count
            ? $"{labels[job - 1]}" : "";
}

/// <summary>Compares one of the hero's values with what is asked for: the way there in red, or a word of praise.</summary>
abstract class RequirementWord : TRichTextEvent
{
    protected static string Compare(long own, long asked, string? label, IReadOnlyDictionary<string, string> values, bool green = false)
    {
        var enough = values.GetValueOrDefault("replacelabel2", "");
        if (own < asked) return UIHelper.AppendColor(TextColType.Red, $"{label ?? values.GetValueOrDefault("replacelabel1")}{own}/{asked}", RichTextMgr.Bright);
        return green ? UIHelper.AppendColor(TextColType.Green, enough, RichTextMgr.Bright) : enough;
    }
}

[RichEvent(RichTextEventEnum.MyFightPoint)]
sealed class FightPointWord : RequirementWord
{
    public override string GetDisplay(IReadOnlyDictionary<string, string> values) =>
        Compare((long)PlayerDatas.Instance.baseData.FightPoint, Asked(values.GetValueOrDefault("myfightpoint", "")), null, values, green: true);

    /// <summary>A number, or a floor of the tower: "skytower_12".</summary>
    static long Asked(string told) => told.Split('_') switch
    {
        [var number] => Numbers.ReadOr<int>(number),
        ["skytower", var floor, ..] => TableClass.Find("SkyTower")?.Cell(floor, "fightPower") as int? ?? 0,
        _ => 0,
    };
}

/// <summary>His defence beside what somebody strong asks for.</summary>
[RichEvent(RichTextEventEnum.MyDefense)]
sealed class DefenseWord : RequirementWord
{
    public override string GetDisplay(IReadOnlyDictionary<string, string> values) =>
        Compare(PlayerDatas.Instance.extersion.DEF, Numbers.ReadOr<int>(values.GetValueOrDefault("mydefense", "")), null, values, green: true);
}
