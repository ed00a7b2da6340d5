/// <summary>Which class of actor: released ones live again only as another of their class.</summary>
public enum E_ActorClassType : byte
{
    UnDefine, Hero, Player, Guard, NpcFightNorm, NpcFightBoss, NpcSummonFunc, NpcCollect, NpcSummonFight, NpcFunc, Pet, NpcTouchKilled,
    NpcClientFightNorm, NpcClientFightBoss, NpcClientFunc, NpcFightVirtualPlayer, PlayerXmzz, ClientPlayer, PlayerZZ, PlayerSgzcRobot,
    PVPClientPlayer, NpcClientCollect, FakePlayer,
}

/// <summary>The type of a class, found once: it has the class's name, but for three who are older than the rule.</summary>
static class ActorClass<T> where T : GActor
{
    internal static readonly E_ActorClassType Type = typeof(T).Name switch
    {
        "GA_PlayerClient" => E_ActorClassType.ClientPlayer,
        "GA_NpcFightZZPlayer" => E_ActorClassType.PlayerZZ,
        "GA_NpcFightSgzcZZ" => E_ActorClassType.PlayerSgzcRobot,
        ['G', 'A', '_', .. var name] when Enum.TryParse(name, true, out E_ActorClassType type) => type,
        _ => E_ActorClassType.UnDefine,
    };
}
