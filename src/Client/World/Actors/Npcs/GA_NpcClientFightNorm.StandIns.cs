public partial class GA_NpcClientFightNorm
{
    /// <summary>His health does not fall below that share.</summary>
    [StandIn("monsters of this client")] public float lockHp { get; set; }
    /// <summary>His death is told by somebody else; the sound of hits on him.</summary>
    [StandIn("monsters of this client")] public bool dieNoFall { get; set; }
    [StandIn("monsters of this client")] public int hitSoundId { get; set; }
    [StandIn("monsters of this client")] public void BeAttacked(GActorFight attacker) { }
}

[StandIn("monsters of this client")]
public partial class GA_NpcClientFightBoss : GA_NpcClientFightNorm;
