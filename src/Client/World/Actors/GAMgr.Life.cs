using System.Collections;

// How actors live on from frame to frame, and how long the dead lie there.
public partial class GAMgr
{
    const float LiesFor = 3, MarkLasts = 2;

    readonly List<uint> m_OffLineList = [];

    /// <summary>When somebody last struck the hero, and the hero him, in real seconds by the server's number.</summary>
    public Dictionary<uint, float> otherPlayerAtkHeroDict { get; } = [];
    public Dictionary<uint, float> atkOtherPlayerDict { get; } = [];

    /// <summary>Once a frame, while there is a world. An actor may let others go.</summary>
    public void DoUpdate()
    {
        for (int i = m_AllList.Count - 1; i >= 0; i--) if (i < m_AllList.Count) m_AllList[i].Step();
        foreach (uint id in Faded(otherPlayerAtkHeroDict)) GA_Hero.CallOnStopBeAttacked(id);
        Faded(atkOtherPlayerDict);
    }

    static uint[] Faded(Dictionary<uint, float> marks)
    {
        if (marks.Count == 0) return [];
        uint[] old = [.. from mark in marks where Clocks.Real - mark.Value > MarkLasts select mark.Key];
        foreach (uint id in old) marks.Remove(id);
        return old;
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

    /// <summary>Players who are away and whom the server plays.</summary>
    public void AddOffLinePlayer(uint sid) { if (!m_OffLineList.Contains(sid)) m_OffLineList.Add(sid); }
    public void RemoveOffLinePlayer(uint sid) => m_OffLineList.Remove(sid);

    /// <summary>Chooses anew which players of a crowd are drawn: those who fight with the hero, then the nearest.</summary>
    public void OnPlayerSyncCountChange()
    {
        if (PlayerDatas.Instance.hero is not { } hero) return;
        int place = 0, most = SystemSetting.GetPlayerSyncCount();
        var nearFirst = m_AllList.OfType<GA_Player>().OrderBy(one => MathUtility.DistanceSqrtXZ(one.Pos, hero.Pos));
        foreach (var player in nearFirst.OrderBy(one => Fights(one.ServerInstID) ? 0 : 1).ToArray())
            player.ShowOrHideModel(place++ < most);
    }

    bool Fights(uint sid) => otherPlayerAtkHeroDict.ContainsKey(sid) || atkOtherPlayerDict.ContainsKey(sid);

    /// <summary>Watches for what a boss calls with that skill.</summary>
    [StandIn("warnings of great skills")] public void CreateBossTipReleaseHandler(int skillId) { }
}
