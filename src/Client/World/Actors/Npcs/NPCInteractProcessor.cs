/// <summary>Purpose of an NPC. Other values in the NPC table stand for single kinds of monsters and allies.</summary>
public enum E_NpcType { Func, Fight = 2, Ghost = 4, Flag = 9, Collect = 14, TouchKilled = 17, OpenWorldMap = 99 }

/// <summary>Reports that the hero interacts with an NPC. Quests open a dialogue; some stages react in their own way.</summary>
public static partial class NPCInteractProcessor
{
    /// <summary>Raised with the NPC's purpose, its id in the table and its server id.</summary>
    public static event Action<E_NpcType, int, uint>? s_NpcInteractEvent;

    public static void InvokeEvent(E_NpcType type, int npcId, uint serverId) => Signals.RaiseEach(s_NpcInteractEvent, type, npcId, serverId);
}
