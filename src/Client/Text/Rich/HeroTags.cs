/// <summary>Shows the text for the hero's job, from a list with one text for each job.</summary>
[RichEvent(RichTextEventEnum.JobLabel)]
sealed class JobTag : TRichTextEvent
{
    public override string GetDisplay(IReadOnlyDictionary<string, string> values) =>
        RecordReading.TryParse(values.GetValueOrDefault("joblabel")) is Newtonsoft.Json.Linq.JArray labels
            && PlayerDatas.Instance.baseData.Job is >= 1 and var job && job <= labels.Count
            ? $"{labels[job - 1]}" : "";
}

/// <summary>Compares a value of the hero with a requirement. If it is too low, shows both in red, otherwise the text "replacelabel2".</summary>
abstract class RequirementTag : TRichTextEvent
{
    protected static string Compare(long heroValue, long required, string? label, IReadOnlyDictionary<string, string> values, bool green = false)
    {
        var enough = values.GetValueOrDefault("replacelabel2", "");
        if (heroValue < required)
            return UIHelper.AppendColor(TextColType.Red, $"{label ?? values.GetValueOrDefault("replacelabel1")}{heroValue}/{required}",
            RichTextMgr.Bright);
        return green ? UIHelper.AppendColor(TextColType.Green, enough, RichTextMgr.Bright) : enough;
    }
}

[RichEvent(RichTextEventEnum.MyFightPoint)]
sealed class FightPointTag : RequirementTag
{
    public override string GetDisplay(IReadOnlyDictionary<string, string> values) =>
        Compare((long)PlayerDatas.Instance.baseData.FightPoint, GetRequiredPower(values.GetValueOrDefault("myfightpoint", "")), null, values,
            green: true);

    /// <summary>Reads the required power: a number, or a floor of the sky tower such as "skytower_12".</summary>
    static long GetRequiredPower(string text) => text.Split('_') switch
    {
        [var number] => Numbers.ReadOr<int>(number),
        ["skytower", var floor, ..] => TableClass.Find("SkyTower")?.Cell(floor, "fightPower") as int? ?? 0,
        _ => 0,
    };
}
