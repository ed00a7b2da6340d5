namespace Vexal.UI;

// Which sablecrest bosses the hero can fight, and entering the fight.
public partial class SablecrestBossModel
{
    /// <summary>Reasons why the hero can't enter. Each number has a tip of its own.</summary>
    const int LevelTooLow = 1, RealmTooLow = 2, NoEntries = 4, BossDead = 5, OnCrossServer = 6;

    /// <param name="condition">The first condition that the hero doesn't meet: 1 is the level, 2 the realm, 0 none.</param>
    public bool IsBossUnLocked(int bossNpcId, out int condition)
    {
        condition = 0;
        if (!TryGet(bossNpcId, out var data)) return false;
        condition = data.conditionSorts.Concat([LevelTooLow, RealmTooLow]).FirstOrDefault(next => IsMissing(data.challengeCondition, next));
        return condition == 0;
    }

    static bool IsMissing(SablecrestBossCondition required, int condition) => condition switch
    {
        LevelTooLow => Hero.LV < required.level, RealmTooLow => Hero.realmLevel < required.realmLevel, _ => false,
    };

    List<int> GetSortedBosses()
    {
        var all = GetSablecrestBosses();
        all.Sort(FindPreciousModel.BossCompare);
        return all;
    }

    public int GetRecommandBoss() => Bosses.ChooseRecommended(GetSortedBosses(), boss => IsBossUnLocked(boss, out _));

    /// <summary>The last boss that the hero has unlocked, or the first of all if he has unlocked none; 0 if there are no bosses.</summary>
    public int GetLatestUnLockBoss()
    {
        int last = FuncOpen.Instance.IsFuncOpen(FUNCTIONID) ? sablecrestBosses.FindLast(one => IsBossUnLocked(one.bossNpcId, out _)).bossNpcId : 0;
        return last != 0 ? last : sablecrestBosses.FirstOrDefault().bossNpcId;
    }

    /// <summary>Turns on respawn notices for this boss, and turns off those that were turned on automatically before.</summary>
    public void AutoSubscribeLastUnLockBoss(int bossId)
    {
        if (bossId == 0) return;
        foreach (int other in GetSablecrestBosses()) if (other != bossId && Bosses.IsBossAutoSubscribe(other)) Bosses.RequestDeSubscribeBoss(other);
        if (!Bosses.IsBossNeverSubscribe(bossId) || !IsBossUnLocked(bossId, out _) || SablecrestBossConfig.Get(bossId) is not { AutoAttention: 1 })
            return;
        Bosses.RequestSubscribeBoss(bossId, true);
        if (Bosses.IsBossAlive(bossId)) Bosses.AddOneBossRebornNotify(bossId);
    }

    /// <summary>
    /// A hero who has paid for a boss can come back until he has had a part in a victory, also without entries left. The server decides whether
    /// he has paid, and shows the same tip if he hasn't.
    /// </summary>
    public bool TryEnterDungeon(int bossId, out int error)
    {
        error = !IsBossUnLocked(bossId, out int missingCondition) ? missingCondition
            : !Bosses.IsBossAlive(bossId) ? EntriesLeft <= 0 ? NoEntries : BossDead
            : CrossServerUtility.IsCrossServer() ? OnCrossServer : 0;
        return error == 0 && IsSablecrestBoss(bossId);
    }

    /// <summary>The tips contain the level and the realm that the selected boss requires.</summary>
    public void DisplayErrorTip(int error)
    {
        TryGet(selectBossId, out var boss);
        if (error == OnCrossServer) SysNotifyMgr.Instance.ShowTip("CrossMap10");
        else if (error is > 0 and < OnCrossServer)
            SysNotifyMgr.Instance.ShowTip($"TryEnterSablecrestBossError_{error}", boss.challengeCondition.level, boss.challengeCondition.realmLevel);
    }
}
