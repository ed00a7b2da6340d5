using Vexal.UI;

/// <summary>A companion whom the hero has called is in the dungeon: whom he looks like, and that player's job.</summary>
public class HB206_tagMCHelpBattleCallResult : GameNetPackBasic
{
    [DWORD] public uint ObjID, PlayerID;
    [BYTE] public byte Job;
}

/// <summary>Who stands behind each companion is kept on the device, so that he looks the same after a broken line.</summary>
public class DTCB206_tagMCHelpBattleCallResult : DtcBasic<HB206_tagMCHelpBattleCallResult>
{
    const string Look = "GA_NpcFightZZPlayer_", Known = "GA_NpcFightZZPlayers";
    /// <summary>Up to here they are no players.</summary>
    const uint LastRobot = 100;

    /// <summary>As they were stored: the game may have ended in the middle of a dungeon.</summary>
    public static readonly List<uint> s_CacheObjIdList = [.. (LocalSave.GetIntArray(Known) ?? []).Select(static id => (uint)id)];

    public override void Done(HB206_tagMCHelpBattleCallResult record)
    {
        ModelCenter.Instance.GetModel<DungeonAssistModel>().UpdataAssistPlayer(record);
        LocalSave.SetString(Look + record.ObjID, $"{record.PlayerID}|{Math.Max((byte)1, record.Job)}");
        if (!s_CacheObjIdList.Contains(record.ObjID))
        {
            s_CacheObjIdList.Add(record.ObjID);
            Store();
        }
        // He came before anybody had said who he is.
        if (GA_NpcFightZZPlayer.s_UnCreateObjIDList.Remove(record.ObjID))
            (GAMgr.Instance.GetBySID(record.ObjID) as GA_NpcFightZZPlayer)?.SyncHelpBattle(record.PlayerID);
        if (DTC0403_tagPlayerLoginLoadOK.finishedLogin && record.PlayerID > LastRobot) ChatCtrl.Inst.SendThank2AssistPlayer(record.PlayerID);
    }

    /// <summary>The hero is on an open map, where nobody helps him.</summary>
    public static void ForgetAll()
    {
        GA_NpcFightZZPlayer.s_UnCreateObjIDList.Clear();
        if (s_CacheObjIdList.Count == 0) return;
        foreach (uint id in s_CacheObjIdList) LocalSave.DeleteKey(Look + id);
        s_CacheObjIdList.Clear();
        Store();
    }

    static void Store() => LocalSave.SetIntArray(Known, [.. s_CacheObjIdList.Select(static id => (int)id)]);
}
