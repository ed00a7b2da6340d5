// What messages bring and nobody keeps yet.
public partial class HeavenBattleModel
{
    [StandIn("events")] public void SetHeavenBattleModel(HAC02_tagGCXMZZInfo record) { }
    [StandIn("events")] public void SetHeavenBattlePlayerModel(HAC03_tagGCXMZZSelfInfo record) { }
    [StandIn("events")] public void RefreshBattleInfo(HA003_tagUniversalGameRecInfo record) { }
}
