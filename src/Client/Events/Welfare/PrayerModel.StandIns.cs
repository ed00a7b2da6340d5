namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class PrayerModel : Model
{
    [StandIn("prayers")] public bool CanFreeCoinPrayer() => false;
    [StandIn("prayers")] public event Action? freeCoinPrayerStateChange { add { } remove { } }
    /// <summary>Prayers for experience today, and how many there may be.</summary>
    [StandIn("prayers")] public int expPrayerCnt => 0;
    [StandIn("prayers")] public int GetAllExpPrayCnt() => 0;
    [StandIn("welfare")] public void OnUpdatePrayerData(HA330_tagMCBuySomething record) { }
}
