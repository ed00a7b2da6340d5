// What messages bring and nobody keeps yet.
public partial class CrossServerOneVsOnePlayerInfo
{
    /// <summary>The hero has fought another match today.</summary>
    [StandIn("Events/Arena")] public event Action? UpdateMatchNumEvent { add { } remove { } }
    [StandIn("Events/Arena")] public void UpdatePlayerInfo(HC101_tagMCCrossRealmPKPlayerInfo record) { }
}
