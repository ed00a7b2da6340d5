namespace Vexal.UI;

public partial class DailyQuestModel
{
    /// <summary>Activity points that the hero can still spend.</summary>
    [StandIn("the day's activity")] public int usableActivePoint => 0;

    [StandIn("daily")] public void OnActivityPlaceInfo(HB027_tagMCActivityPlaceInfo record) { }
    [StandIn("daily")] public void OnDailyQuestActiveValueInfoUpdate(HA333_tagMCDailyActivityInfoList record) { }
}
