public partial class BattleEffectPlayRule
{
    /// <summary>Of how many players one sees pets and guards.</summary>
    [StandIn("how much of a crowd is shown")] public int petLimit => limit;
}
