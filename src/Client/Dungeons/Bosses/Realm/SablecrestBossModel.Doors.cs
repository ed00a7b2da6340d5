namespace Vexal.UI;

// Whom the doors let through, and to whom they lead him.
public partial class SablecrestBossModel
{
    /// <summary>Why a door stays shut; 0 for nothing. Each has a notice.</summary>
    const int TooYoung = 1, TooLow = 2, NoEntries = 4, Asleep = 5, Away = 6;

    /// <param name="condition">What he lacks, in the order in which the door names it: 1 the level, 2 the realm.</param>
    public bool IsBossUnLocked(int bossNpcId, out int condition)
    {
        condition = 0;
        if (!TryGet(bossNpcId, out var data)) return false;
        condition = data.conditionSorts.Concat([TooYoung, TooLow]).FirstOrDefault(demand => Lacks(data.challengeCondition, demand));
        return condition == 0;
    }

    static bool Lacks(SablecrestBossCondition asked, int demand) => demand switch
    {
        TooYoung => Hero.LV < asked.level, TooLow => Hero.realmLevel < asked.realmLevel, _ => false,
    };

    List<int> InOrder()
    {
        var all = GetSablecrestBosses();
        all.Sort(FindPreciousModel.BossCompare);
        return all;
    }

    public int GetRecommandBoss() => Beasts.Recommended(InOrder(), boss => IsBossUnLocked(boss, out _));

    /// <summary>The last door that opens to him; the first as long as none does. 0 without any.</summary>
    public int GetLatestUnLockBoss()
    {
        int last = FuncOpen.Instance.IsFuncOpen(FUNCTIONID) ? sablecrestBosses.FindLast(one => IsBossUnLocked(one.bossNpcId, out _)).bossNpcId : 0;
        return last != 0 ? last : sablecrestBosses.FirstOrDefault().bossNpcId;
    }

    /// <summary>The hero hears of the newest one without having asked, and no more of the others of which he heard that way.</summary>
    public void AutoSubscribeLastUnLockBoss(int bossId)
    {
        if (bossId == 0) return;
        foreach (int other in GetSablecrestBosses()) if (other != bossId && Beasts.IsBossAutoSubscribe(other)) Beasts.RequestDeSubscribeBoss(other);
        if (!Beasts.IsBossNeverSubscribe(bossId) || !IsBossUnLocked(bossId, out _) || SablecrestBossConfig.Get(bossId) is not { AutoAttention: 1 }) return;
        Beasts.RequestSubscribeBoss(bossId, true);
        if (Beasts.IsBossAlive(bossId)) Beasts.AddOneBossRebornNotify(bossId);
    }

    public bool TryEnterDungeon(int bossId, out int error)
    {
        error = !IsBossUnLocked(bossId, out int lacks) ? lacks : EntriesLeft <= 0 ? NoEntries : !Beasts.IsBossAlive(bossId) ? Asleep
            : CrossServerUtility.IsCrossServer() ? Away : 0;
        return error == 0 && IsSablecrestBoss(bossId);
    }

    public void DisplayErrorTip(int error)
    {
        if (error == Away) SysNotifyMgr.Instance.ShowTip("CrossMap10");
        else if (error is > 0 and < Away) SysNotifyMgr.Instance.ShowTip($"TryEnterSablecrestBossError_{error}");
    }
}
