public partial class BattleEffectPlayRule
{
    /// <summary>Of how many players one sees pets and guards, the lights of pets, and those of mounts and weapons.</summary>
    [StandIn("how much of a crowd is shown")] public int petLimit => limit;
    [StandIn("how much of a crowd is shown")] public int petEffectLimit => limit;
    [StandIn("how much of a crowd is shown")] public int horseEffectLimit => limit;
}
