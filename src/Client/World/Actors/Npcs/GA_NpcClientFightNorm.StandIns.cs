public partial class GA_NpcClientFightNorm
{
    /// <summary>His health does not fall below it.</summary>
    [StandIn("monsters of this client")] public int lockHp { get; set; }
    [StandIn("monsters of this client")] public void BeAttacked(GActorFight attacker) { }
}

[StandIn("monsters of this client")]
public partial class GA_NpcClientFightBoss : GA_NpcClientFightNorm;
