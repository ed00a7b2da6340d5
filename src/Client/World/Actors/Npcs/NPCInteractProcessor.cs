/// <summary>What somebody of the NPC table is for. Other numbers are monsters and helpers of special kinds.</summary>
public enum E_NpcType { Func, Fight = 2, Ghost = 4, Flag = 9, Collect = 14, TouchKilled = 17, OpenWorldMap = 99 }

/// <summary>The hero turns to somebody: the quests talk to him, stages of their own may do something else.</summary>
public static partial class NPCInteractProcessor
{
    /// <summary>What he is for, his number in the table and the one on the server.</summary>
    public static event Action<E_NpcType, int, uint>? s_NpcInteractEvent;

    public static void InvokeEvent(E_NpcType type, int npcId, uint serverId) => Signals.RaiseEach(s_NpcInteractEvent, type, npcId, serverId);
}
