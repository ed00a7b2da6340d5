namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class SpringFestivalModel : Model
{
    [StandIn("Events/OpenServer")] public void SpringFestivalTemplate(HAA20_tagMCFeastWeekPartyInfo record) { }
    [StandIn("Events/OpenServer")] public void SpringFestivalInfo(HAA21_tagMCFeastWeekPartyPlayerInfo record) { }
}
