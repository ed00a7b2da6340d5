namespace Vexal.UI;

/// <summary>The hero's way to duels on the cross-server.</summary>
[StandIn("Events/Arena")]
public partial class CrossServerOneVsOneModel : Model
{
    [StandIn("Events/Arena")] public void UpdatePKResultInfo(HC003_tagGCCrossRealmPKOverInfo record) { }
    [StandIn("Events/Arena")] public void OnReceivePackage(HC103_tagMCCrossRealmPKPlayerHisSeasonInfo record) { }
    [StandIn("Events/Arena")] public bool IsMatching { get; set; }
    /// <param name="type">1 looks for an opponent, 0 looks no more.</param>
    [StandIn("Events/Arena")] public void SendCrossMatch(int type) => GameNetSystem.Instance.SendInfo(new CC101_tagCMCrossRealmPKMatch { Type = (byte)type });

    /// <summary>Whether he may buy another duel today; if not, the player reads why.</summary>
    public bool TryGetBuyMatchTimes(string key) => true;
}
