using System.Collections;

// Updates all actors every frame and removes dead ones.
public partial class GAMgr
{
    const float CorpseSeconds = 3, FightMemorySeconds = 2;

    /// <summary>Copy of the actor list for one pass, because actors are added and removed during their updates.</summary>
    readonly List<GActor> m_UpdateList = [];
    readonly List<uint> _removeIdList = [];

    /// <summary>Players who have recently hit the hero: server id → time of the last hit in real seconds.</summary>
    public Dictionary<uint, float> otherPlayerAtkHeroDict { get; } = [];
    /// <summary>Players whom the hero has recently hit: server id → time of the last hit in real seconds.</summary>
    public Dictionary<uint, float> atkOtherPlayerDict { get; } = [];

    // These three methods run every frame while the hero is in a map.
    public void DoUpdate()
    {
        UpdateActors(static actor => actor.Step());
        UpdateOffLine();
    }

    public void DoLateUpdate() => UpdateActors(static actor => actor.LateStep());

    public void DoFixedUpdate()
    {
        UpdateActors(static actor => actor.FixedStep());
        JudgeBossSkillTips();
        foreach (uint id in RemoveExpired(otherPlayerAtkHeroDict)) GA_Hero.CallOnStopBeAttacked(id);
        RemoveExpired(atkOtherPlayerDict);
    }

    /// <summary>Calls the newest actors first. An exception in one actor doesn't stop the others.</summary>
    void UpdateActors(Action<GActor> update)
    {
        m_UpdateList.Clear();
        m_UpdateList.AddRange(m_AllList);
        for (int i = m_UpdateList.Count - 1; i >= 0; i--)
        {
            var actor = m_UpdateList[i];
            if (GetByCID(actor.ClientInstID) != actor) continue;
            try { update(actor); }
            catch (Exception failure) { LogBook.Exception(failure, actor.GetType().Name); }
        }
    }

    List<uint> RemoveExpired(Dictionary<uint, float> lastHitTimes)
    {
        _removeIdList.Clear();
        foreach (var (id, since) in lastHitTimes) if (Clocks.Real - since > FightMemorySeconds) _removeIdList.Add(id);
        foreach (uint id in _removeIdList) lastHitTimes.Remove(id);
        return _removeIdList;
    }

    /// <summary>Removes a dead actor after a few seconds, unless it has been revived.</summary>
    public void DoDelayDie(GActorFight target)
    {
        uint clientId = target.ClientInstID;
        StartRoutine(Wait());

        IEnumerator Wait()
        {
            yield return Waits.RealSeconds(CorpseSeconds);
            if (target.ActorInfo.serverDie && GetByCID(clientId) == target && !m_Sid2Cid.ContainsValue(clientId)) Release(target);
        }
    }
}
