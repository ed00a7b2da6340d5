using Vexal.UI;

// The list of players who ask for help, and the call that the hero has accepted.
public partial class DungeonAssistModel
{
    const int BossLockedError = 4;

    /// <summary>A player's call for help against a boss or in a team dungeon.</summary>
    public struct AssistInfo
    {
        public string guid, playerName, exData;
        public int job, lv, realmLV;
        /// <c>npcID</c> is 0 if the call is for a dungeon.
        public uint mapID, lineID, npcID, playerID;
    }

    public readonly OrderedDictionary<string, AssistInfo> assistInfoDict = [];

    /// <summary>The call that the hero has accepted; empty if there is none.</summary>
    public string assistGUID = "";
    /// <summary>The call for which the confirmation window is open.</summary>
    public string assistGUIDTemp = "";
    /// <summary>The player has accepted a call. The hero sets out when the server confirms it.</summary>
    public bool isClickAssist;
    public int assistActiveCnt;
    /// <summary>Why the help ended. 2: the hero accepted another call, 1: the fight is over, 0: the help failed.</summary>
    public int AssistOverState { get; private set; }

    public event Action? UpdateAssistInfo, UpdateAssisting, UpdateAssistOver;

    public void UpdateAssistInfoByPack(HB001_tagGCAssistInfoList record)
    {
        foreach (var assistInfo in record.AssistInfoList ?? [])
        {
            var guid = UIHelper.ServerStringTrim(assistInfo.AssistGUID);
            assistInfoDict[guid] = new()
            {
                guid = guid, playerName = UIHelper.ServerStringTrim(assistInfo.PlayerName), job = assistInfo.Job, lv = assistInfo.LV,
                realmLV = assistInfo.RealmLV,
                mapID = assistInfo.MapID, lineID = assistInfo.LineID, npcID = assistInfo.NPCID, exData = assistInfo.ExData,
                playerID = assistInfo.PlayerID,
            };
        }
        OnCallsChanged();
    }

    public void DelAssistInfoByPack(HB002_tagGCClearAssist record)
    {
        var guid = UIHelper.ServerStringTrim(record.AssistGUID);
        assistInfoDict.Remove(guid);
        // The call may have ended while the player's answer was on its way. The hero must not set out at the next login instead.
        if (guid == assistGUIDTemp) isClickAssist = false;
        OnCallsChanged();
    }

    void OnCallsChanged()
    {
        UpdateMainAssistRedpoint();
        Signals.RaiseEach(UpdateAssistInfo);
    }

    void UpdateMainAssistRedpoint() =>
        SetRedpoint(main_AssistRedpoint, FuncOpen.Instance.IsFuncOpen(Function) ? GetNewAssistInfoNum() : 0, RedPointState.Quantity);

    public static bool IsOwn(AssistInfo info) => info.playerID == PlayerDatas.Instance.PlayerId;
    /// <summary>Number of open calls. It is 0 if the only call is the hero's own.</summary>
    public int GetNewAssistInfoNum() => assistInfoDict.Count == 1 && IsOwn(assistInfoDict.GetAt(0).Value) ? 0 : assistInfoDict.Count;

    /// <summary>True if both calls are for the same boss or dungeon, or if the hero hasn't accepted a call.</summary>
    public bool isSameAssitTag(string guid)
    {
        if (assistGUID == "") return true;
        return assistInfoDict.TryGetValue(assistGUID, out var now) && assistInfoDict.TryGetValue(guid, out var other)
            && (now.mapID, now.lineID, now.npcID) == (other.mapID, other.lineID, other.npcID);
    }

    /// <summary>True if the hero has accepted a call against this boss. A call against another one can still be open.</summary>
    public bool IsHelpingAgainst(int bossId) => Hero.ExAttr1 != 0 && assistInfoDict.GetValueOrDefault(assistGUID).npcID == bossId;

    public void OnAssisting(HB003_tagGCAssistingInfo record)
    {
        assistGUID = UIHelper.ServerStringTrim(record.AssistGUID);
        Signals.RaiseEach(UpdateAssisting);
        if (isClickAssist && assistInfoDict.TryGetValue(assistGUID, out var info)) GotoKillBoss(info);
        isClickAssist = false;
    }

    public void GotoKillBoss(AssistInfo info)
    {
        if (!TestGotoKillBoss((int)info.npcID, out int error)) ProcessGotoKillBossError((int)info.npcID, error);
        else if (info.mapID is not (MapIds.DemonJar or MapIds.SablecrestBoss or MapIds.ElderGods) || Hero.MapID == info.mapID)
        {
            WindowJumpMgr.Instance.ClearJumpData();
            MapTransferUtility.Instance.MoveToNPC((int)info.npcID, 0, false);
        }
        else Send(new C0321_tagCEnterFbGameEvent { MapID = (ushort)info.mapID, LineID = (ushort)info.lineID });
    }

    public bool TestGotoKillBoss(int npcID, out int error)
    {
        error = FindPreciousModel.Instance.IsBossUnlock(npcID) ? 0 : BossLockedError;
        return error == 0;
    }

    public void ProcessGotoKillBossError(int npcID, int error)
    {
        if (error == BossLockedError) SysNotifyMgr.Instance.ShowTip("BossRealmHint2", RealmConfig.Get(NPCConfig.Get(npcID)?.Realm ?? 0)?.LvLarge);
    }

    /// <summary>If the help failed, the hero also leaves the dungeon.</summary>
    public void OnAssistOver(HB008_tagGCAssistOver record)
    {
        var reason = UIHelper.ServerStringTrim(record.Reason);
        AssistOverState = reason switch { "StartNewAssistBoss" => 2, "BossAssistOver" or "FBAssistOver" => 1, _ => 0 };
        if (AssistOverState == 0)
        {
            if (MapUtility.IsDungeon(Hero.MapID)) DungeonModel.Instance.ExitCurrentDungeon();
            SysNotifyMgr.Instance.ShowTip("AssistFail");
        }
        Signals.RaiseEach(UpdateAssistOver);
    }

    /// <summary>Returns false, and sends nothing, if the boss isn't in sight.</summary>
    public bool SendRequestAssistBoss(uint npcObjID)
    {
        if (GAMgr.Instance.GetBySID(npcObjID) is not GActorNpcFight { NpcConfig.NPCID: var npc }) return false;
        Send(new CB010_tagCMRequestAssistBoss { ObjID = npcObjID, NPCID = (uint)npc });
        return true;
    }

    public void SendTeamAssist(int mapID, int lineID) => Send(new CB011_tagCMRequestAssistTeamFB { MapID = (ushort)mapID, LineID = (ushort)lineID });
    public void SendStartAssistBoss(string guid) => Send(new CB012_tagCGStartAssistBoss { AssistGUID = guid });

    public void SendStopAssistBoss()
    {
        if (assistGUID == "") return;
        Send(new CB013_tagCGCancelAssistBoss { AssistGUID = assistGUID });
        assistGUID = "";
    }
}
