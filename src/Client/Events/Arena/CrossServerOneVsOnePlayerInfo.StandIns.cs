// What messages bring and nobody keeps yet.
public partial class CrossServerOneVsOnePlayerInfo
{
    [StandIn("arena")] public void UpdatePlayerInfo(HC101_tagMCCrossRealmPKPlayerInfo record) { }
}
