// Who appeared while there was no ground yet.
public partial class GAMgr
{
    readonly List<GActor> m_ReAdjustList = [];

    public void AddReJustPosActor(GActor? actor) { if (actor is not null && !m_ReAdjustList.Contains(actor)) m_ReAdjustList.Add(actor); }

    /// <summary>Puts them where the server said.</summary>
    public void DoReAdjustPos()
    {
        foreach (var actor in m_ReAdjustList) actor.AdjustPos((ushort)actor.ActorInfo.serverBornPos.X, (ushort)actor.ActorInfo.serverBornPos.Y, true);
    }

    public void ClearReJustActor() => m_ReAdjustList.Clear();
}
