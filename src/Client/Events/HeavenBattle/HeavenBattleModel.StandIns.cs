public partial class HeavenBattleModel
{
    /// <summary>All stand ready, and nobody may move yet.</summary>
    [StandIn("Events/HeavenBattle")] public static bool IsBattlePrepare => false;

    [StandIn("Events/HeavenBattle")] public void SetHeavenBattleModel(HAC02_tagGCXMZZInfo record) { }
    [StandIn("Events/HeavenBattle")] public void SetHeavenBattlePlayerModel(HAC03_tagGCXMZZSelfInfo record) { }
    [StandIn("Events/HeavenBattle")] public void RefreshBattleInfo(HA003_tagUniversalGameRecInfo record) { }
}

/// <summary>How the hero stands in the battle in heaven.</summary>
[StandIn("Events/HeavenBattle")]
public partial class HeavenBattleInfo : Singleton<HeavenBattleInfo> { public int WinCnt => 0; }
