public partial class GatherSoulDungeonModel
{
    /// <summary>How many guards of each kind the hero may still build.</summary>
    [StandIn("dungeons of souls")] public int GetAttackDefendSurplusCount() => 0;
    [StandIn("dungeons of souls")] public int GetIceDefendSurplusCount() => 0;
}
