using System.Collections;

// How actors live on from frame to frame, and how long the dead lie there.
public partial class GAMgr
{
    const float LiesFor = 3, MarkLasts = 2;

    /// <summary>Whoever is here as a pass begins: actors let each other go, and call others, while they take their turns.</summary>
    readonly List<GActor> m_Turns = [];
    readonly List<uint> _removeIdList = [];

    /// <summary>When somebody last struck the hero, and the hero him, in real seconds by the server's number.</summary>
    public Dictionary<uint, float> otherPlayerAtkHeroDict { get; } = [];
    public Dictionary<uint, float> atkOtherPlayerDict { get; } = [];

    // The passes of a frame, while there is a world.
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

    /// <summary>The last who came is the first. One who fails does not hold up the others.</summary>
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

    /// <summary>Lets a dead actor go when he has lain there for a while, unless he lives again.</summary>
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
