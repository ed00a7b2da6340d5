public partial class HeavenBattleModel
{
    /// <summary>All stand ready, and nobody may move yet.</summary>
    [StandIn("the battle of the heavens")] public static bool IsBattlePrepare => false;
}
