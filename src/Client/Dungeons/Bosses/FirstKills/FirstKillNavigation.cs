namespace Vexal.UI;

/// <summary>Leads the hero to a boss of the first-kill list, or shows why he can't go there.</summary>
static class FirstKillNavigation
{
    enum Lack { None, InElderGodArea, InDungeon, OnCrossServer, Realm }

    static int Map => PlayerDatas.Instance.baseData.MapID;
    static int DataMap => DungeonModel.Instance.GetDataMapIdByMapId(Map);

    static Lack TestGotoKillBoss(int npcID) =>
        !FindPreciousModel.Instance.IsBossUnlock(npcID) ? Lack.Realm
        : DataMap == MapIds.ElderGods ? Lack.InElderGodArea
        : Map != MapIds.DemonGround && MapConfig.Get(Map) is { MapFBType: not 0 } ? Lack.InDungeon
        : CrossServerUtility.IsCrossServer() || ClientCrossServerOneVsOne.isClientCrossServerOneVsOne ? Lack.OnCrossServer : Lack.None;

    internal static void GotoKillBoss(int npcID)
    {
        switch (TestGotoKillBoss(npcID))
        {
            case Lack.Realm: SysNotifyMgr.Instance.ShowTip("BossRealmHint2", FindPreciousModel.Instance.GetBossUnLockRealm(npcID)); break;
            case Lack.InDungeon: SysNotifyMgr.Instance.ShowTip("InDungeon_CantGo"); break;
            case Lack.OnCrossServer: SysNotifyMgr.Instance.ShowTip("CrossMap10"); break;
            case Lack.InElderGodArea:
                var question = Language.Get(DungeonOpenTimeConfig.Get(DataMap)?.ExitDescription ?? "");
                ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), question, (bool ok) => { if (ok) GoToBoss(npcID); });
                break;
            default:
                WindowJumpMgr.Instance.ClearJumpData();
                GoToBoss(npcID);
                break;
        }
    }

    static void GoToBoss(int npcID)
    {
        WindowCenter.Instance.Close<OpenServerActivityRankWin>();
        MapTransferUtility.Instance.MoveToNPC(npcID, 0, false);
    }
}
