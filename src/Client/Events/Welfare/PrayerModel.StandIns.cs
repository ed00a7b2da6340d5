namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class PrayerModel : Model
{
    [StandIn("Events/Welfare")] public Redpoint? redpoint => null;
    /// <summary>Wishes for copper today, and how many there may be.</summary>
    [StandIn("Events/Welfare")] public int coinPrayerCnt => 0;
    [StandIn("Events/Welfare")] public int GetAllCoinPrayCnt() => 0;
    [StandIn("Events/Welfare")] public bool CanFreeCoinPrayer() => false;
    [StandIn("Events/Welfare")] public event Action? freeCoinPrayerStateChange { add { } remove { } }
    /// <summary>Prayers for experience today, and how many there may be.</summary>
    [StandIn("Events/Welfare")] public int expPrayerCnt => 0;
    [StandIn("Events/Welfare")] public int GetAllExpPrayCnt() => 0;
    [StandIn("Events/Welfare")] public void OnUpdatePrayerData(HA330_tagMCBuySomething record) { }
}
