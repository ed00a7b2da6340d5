public partial class HeavenBattleModel
{
    /// <summary>All stand ready, and nobody may move yet.</summary>
    [StandIn("the battle of the heavens")] public static bool IsBattlePrepare => false;

    [StandIn("events")] public void SetHeavenBattleModel(HAC02_tagGCXMZZInfo record) { }
    [StandIn("events")] public void SetHeavenBattlePlayerModel(HAC03_tagGCXMZZSelfInfo record) { }
    [StandIn("events")] public void RefreshBattleInfo(HA003_tagUniversalGameRecInfo record) { }
}

/// <summary>How the hero stands in the battle in heaven.</summary>
[StandIn("the battle in heaven")]
public partial class HeavenBattleInfo : Singleton<HeavenBattleInfo> { public int WinCnt => 0; }
