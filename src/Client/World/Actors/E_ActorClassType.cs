/// <summary>Class of an actor. Released actors are reused only as actors of the same class.</summary>
public enum E_ActorClassType : byte
{
    UnDefine, Hero, Player, Guard, NpcFightNorm, NpcFightBoss, NpcSummonFunc, NpcCollect, NpcSummonFight, NpcFunc, Pet, NpcTouchKilled,
    NpcClientFightNorm, NpcClientFightBoss, NpcClientFunc, NpcFightVirtualPlayer, PlayerXmzz, ClientPlayer, PlayerZZ, PlayerSgzcRobot,
    PVPClientPlayer, NpcClientCollect, FakePlayer,
}

/// <summary>Finds the enum value of an actor class. It is the class name without "GA_", except for three older classes.</summary>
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
