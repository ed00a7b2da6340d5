// What messages bring and nobody keeps yet.
public partial class CrossServerOneVsOnePlayerInfo
{
    /// <summary>The hero has fought another match today.</summary>
    [StandIn("arena")] public event Action? UpdateMatchNumEvent { add { } remove { } }
    [StandIn("arena")] public void UpdatePlayerInfo(HC101_tagMCCrossRealmPKPlayerInfo record) { }
}
