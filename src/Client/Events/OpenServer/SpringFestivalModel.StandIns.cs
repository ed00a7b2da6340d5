namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class SpringFestivalModel : Model
{
    [StandIn("the festivals of a new server")] public void SpringFestivalTemplate(HAA20_tagMCFeastWeekPartyInfo record) { }
    [StandIn("the festivals of a new server")] public void SpringFestivalInfo(HAA21_tagMCFeastWeekPartyPlayerInfo record) { }
}
