// Who appeared while there was no ground yet.
public partial class GAMgr
{
    readonly List<GActor> m_ReAdjustList = [];

    public void AddReJustPosActor(GActor? actor) { if (actor is not null && !m_ReAdjustList.Contains(actor)) m_ReAdjustList.Add(actor); }

    /// <summary>Puts them where the server said, but for those whom the hero's quests hide.</summary>
    public void DoReAdjustPos()
    {
        foreach (var actor in m_ReAdjustList)
            if (actor is not GA_NpcFunc { NpcConfig: { } npc } || GA_NpcFunc.IsWanted(npc))
                actor.AdjustPos((ushort)actor.ActorInfo.serverBornPos.X, (ushort)actor.ActorInfo.serverBornPos.Y, true);
    }

    public void ClearReJustActor() => m_ReAdjustList.Clear();
}
