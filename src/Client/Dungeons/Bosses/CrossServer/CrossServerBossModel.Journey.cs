using Vexal.UI;

// Entering and leaving the cross-server map, which uses the second connection.
public partial class CrossServerBossModel
{
    const int InDungeon = 1, Matching = 2, Preparing = 3, Duel = 4, Dead = 5, Locked = 6;

    static PlayerDatas Data => PlayerDatas.Instance;

    /// <summary>After arriving, the hero walks to the selected boss. Queries that were sent over the old connection get no answer.</summary>
    public void OnMapInitOk()
    {
        pendingQueries.Clear();
        if (Data.baseData.MapID == DATA_MAPID && selectedBoss != 0) MapTransferUtility.Instance.MoveToNPC(selectedBoss, 0, false);
    }

    public bool CanEnter(out int error)
    {
        var team = TeamModel.Instance;
        error = MapConfig.Get(Data.baseData.MapID) is { MapFBType: not 0 } ? InDungeon
            : team.isMatching ? Matching
            : team.teamPrepare.isPreparing ? Preparing
            : CrossServerLogin.Instance.IsEnterCrossServerPreparing() ? Duel
            : PlayerDeadModel.Instance.playerIsDie ? Dead
            : bosses.ContainsKey(selectedBoss) && !Bosses.IsBossUnlock(selectedBoss) ? Locked : 0;
        return error == 0;
    }

    public void ProcessEnterError(int error)
    {
        if (error == Locked) SysNotifyMgr.Instance.ShowTip("BossRealmHint2", Bosses.GetBossUnLockRealm(selectedBoss));
        else if (error switch { InDungeon => "InDungeon_CantGo", Matching => "CrossMap1", Preparing => "CrossMap2", Duel => "CrossMap3", Dead =>
            "CrossMap4", _ => null } is { } notice)
            SysNotifyMgr.Instance.ShowTip(notice);
    }

    public void RequestEnter()
    {
        if (Data.extersion.bossState == 1) SysNotifyMgr.Instance.ShowTip("CrossMap11");
        else if (!AssetVersionUtility.IsUnpriorAssetDownLoadOk()) InGameDownLoad.Instance.TryDownLoad(InGameDownLoad.Dominant.Whole);
        else GameNetSystem.Instance.SendInfo(new CC105_tagCMEnterCrossServer { DataMapID = DATA_MAPID });
    }

    /// <summary>Selects the boss that suits the hero best and tries to enter. Returns whether the request was sent.</summary>
    public bool TryEnterRecommended()
    {
        selectedBoss = GetRecommendNpc();
        if (CanEnter(out int error)) RequestEnter(); else ProcessEnterError(error);
        return error == 0;
    }

    public void RequestExit() => GameNetSystem.Instance.SendToCrossServer(new CC104_tagCMExitCrossRealm());
}
