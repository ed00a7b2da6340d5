namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class OpenServiceAchievementModel : Model
{
    [StandIn("Events/OpenServer")] public void WeekPartyInfo(HAA0A_tagMCWeekPartyInfo record) { }
    [StandIn("Events/OpenServer")] public void WeekPartyPlayerInfo(HAA0B_tagMCWeekPartyPlayerInfo record) { }
}
