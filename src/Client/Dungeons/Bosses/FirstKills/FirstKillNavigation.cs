namespace Vexal.UI;

/// <summary>Leads the hero to a boss of the first-kill list, or shows why he can't go there.</summary>
static class FirstKillNavigation
{
    enum Refusal { None, InElderGodArea, InDungeon, OnCrossServer, Realm }

    static int Map => PlayerDatas.Instance.baseData.MapID;
    static int DataMap => DungeonModel.Instance.GetDataMapIdByMapId(Map);

    static Refusal TestGotoKillBoss(int npcID) =>
        !FindPreciousModel.Instance.IsBossUnlock(npcID) ? Refusal.Realm
        : DataMap == MapIds.ElderGods ? Refusal.InElderGodArea
        : Map != MapIds.DemonGround && MapConfig.Get(Map) is { MapFBType: not 0 } ? Refusal.InDungeon
        : CrossServerUtility.IsCrossServer() || ClientCrossServerOneVsOne.isClientCrossServerOneVsOne ? Refusal.OnCrossServer : Refusal.None;

    internal static void GotoKillBoss(int npcID)
    {
        switch (TestGotoKillBoss(npcID))
        {
            case Refusal.Realm: SysNotifyMgr.Instance.ShowTip("BossRealmHint2", FindPreciousModel.Instance.GetBossUnLockRealm(npcID)); break;
            case Refusal.InDungeon: SysNotifyMgr.Instance.ShowTip("InDungeon_CantGo"); break;
            case Refusal.OnCrossServer: SysNotifyMgr.Instance.ShowTip("CrossMap10"); break;
            case Refusal.InElderGodArea:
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
