namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class OpenServiceAchievementModel : Model
{
    [StandIn("the festivals of a new server")] public void WeekPartyInfo(HAA0A_tagMCWeekPartyInfo record) { }
    [StandIn("the festivals of a new server")] public void WeekPartyPlayerInfo(HAA0B_tagMCWeekPartyPlayerInfo record) { }
}
