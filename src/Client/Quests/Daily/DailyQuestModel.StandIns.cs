namespace Vexal.UI;

public partial class DailyQuestModel
{
    /// <summary>Activity points that the hero can still spend.</summary>
    [StandIn("Quests/Daily")] public int usableActivePoint => 0;

    [StandIn("Quests/Daily")] public void OnActivityPlaceInfo(HB027_tagMCActivityPlaceInfo record) { }
    [StandIn("Quests/Daily")] public void OnDailyQuestActiveValueInfoUpdate(HA333_tagMCDailyActivityInfoList record) { }
}
