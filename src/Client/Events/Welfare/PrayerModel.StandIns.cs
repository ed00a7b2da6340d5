namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class PrayerModel : Model
{
    [StandIn("welfare")] public void OnUpdatePrayerData(HA330_tagMCBuySomething record) { }
}
