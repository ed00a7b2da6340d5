// Actors that came into view before the walk map was loaded.
public partial class GAMgr
{
    readonly List<GActor> m_ReAdjustList = [];

    public void AddReJustPosActor(GActor? actor) { if (actor is not null && !m_ReAdjustList.Contains(actor)) m_ReAdjustList.Add(actor); }

    /// <summary>Puts the actors where the server said. NPCs that the hero's quests hide are skipped.</summary>
    public void DoReAdjustPos()
    {
        foreach (var actor in m_ReAdjustList)
            if (actor is not GA_NpcFunc { NpcConfig: { } npc } || GA_NpcFunc.IsVisibleForHero(npc))
                actor.AdjustPos((ushort)actor.ActorInfo.serverBornPos.X, (ushort)actor.ActorInfo.serverBornPos.Y, true);
    }

    public void ClearReJustActor() => m_ReAdjustList.Clear();
}
