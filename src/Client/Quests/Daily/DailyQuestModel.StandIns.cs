namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class DailyQuestModel
{
    [StandIn("daily")] public void OnDailyQuestCompletedTimesUpdate(HA315_tagMCDailyActionCnt record) { }
    [StandIn("daily")] public void OnActivityPlaceInfo(HB027_tagMCActivityPlaceInfo record) { }
    [StandIn("daily")] public void OnDailyQuestActiveValueInfoUpdate(HA333_tagMCDailyActivityInfoList record) { }
}
