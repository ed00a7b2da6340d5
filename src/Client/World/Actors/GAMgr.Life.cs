using System.Collections;

// Updates all actors every frame and removes dead ones.
public partial class GAMgr
{
    const float LiesFor = 3, MarkLasts = 2;

    /// <summary>Copy of the actor list for one pass, because actors are added and removed during their updates.</summary>
    readonly List<GActor> m_Turns = [];
    readonly List<uint> _removeIdList = [];

    /// <summary>
    /// Players who have recently hit the hero, and players whom he has hit. The key is the server id, the value the time of the last hit in real
    /// seconds.
    /// </summary>
    public Dictionary<uint, float> otherPlayerAtkHeroDict { get; } = [];
    public Dictionary<uint, float> atkOtherPlayerDict { get; } = [];

    // These three methods run every frame while the hero is in a map.
    public void DoUpdate()
    {
        Walk(static actor => actor.Step());
        UpdateOffLine();
    }

    public void DoLateUpdate() => Walk(static actor => actor.LateStep());

    public void DoFixedUpdate()
    {
        Walk(static actor => actor.FixedStep());
        JudgeBossSkillTips();
        foreach (uint id in Faded(otherPlayerAtkHeroDict)) GA_Hero.CallOnStopBeAttacked(id);
        Faded(atkOtherPlayerDict);
    }

    /// <summary>Calls the newest actors first. An exception in one actor doesn't stop the others.</summary>
    void Walk(Action<GActor> turn)
    {
        m_Turns.Clear();
        m_Turns.AddRange(m_AllList);
        for (int i = m_Turns.Count - 1; i >= 0; i--)
        {
            var actor = m_Turns[i];
            if (GetByCID(actor.ClientInstID) != actor) continue;
            try { turn(actor); }
            catch (Exception failure) { LogBook.Exception(failure, actor.GetType().Name); }
        }
    }

    List<uint> Faded(Dictionary<uint, float> marks)
    {
        _removeIdList.Clear();
        foreach (var (id, since) in marks) if (Clocks.Real - since > MarkLasts) _removeIdList.Add(id);
        foreach (uint id in _removeIdList) marks.Remove(id);
        return _removeIdList;
    }

    /// <summary>Removes a dead actor after a few seconds, unless it has been revived.</summary>
    public void DoDelayDie(GActorFight target)
    {
        uint life = target.ClientInstID;
        StartRoutine(Wait());

        IEnumerator Wait()
        {
            yield return Waits.RealSeconds(LiesFor);
            if (target.ActorInfo.serverDie && GetByCID(life) == target && !m_Sid2Cid.ContainsValue(life)) Release(target);
        }
    }
}
