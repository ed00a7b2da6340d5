/// <summary>Settings of events.</summary>
public static partial class GeneralDefine
{
    /// <summary>Title and picture of activities that are not in the daily list. 1 is the guild boss.</summary>
    public static Dictionary<int, ActivityModel.SpecialActivityData> specialActivities { get; private set; } = [];
    [Tunable("SpecialActivitys", IsOptional = true)] static void ReadSpecialActivities(string cell) =>
        specialActivities = Newtonsoft.Json.JsonConvert.DeserializeObject<Dictionary<int, ActivityModel.SpecialActivityData>>(cell) ?? [];
}
