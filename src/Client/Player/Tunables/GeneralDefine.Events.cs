/// <summary>What the server runs.</summary>
public static partial class GeneralDefine
{
    /// <summary>Title and picture of activities that are none of the day's: 1 is the guild's beast.</summary>
    public static Dictionary<int, ActivityModel.SpecialActivityData> specialActivities { get; private set; } = [];
    [Tunable("SpecialActivitys", Optional = true)] static void ReadSpecialActivities(string cell) =>
        specialActivities = Newtonsoft.Json.JsonConvert.DeserializeObject<Dictionary<int, ActivityModel.SpecialActivityData>>(cell) ?? [];
}
