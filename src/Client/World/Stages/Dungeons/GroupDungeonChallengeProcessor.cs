namespace Vexal.UI;

/// <summary>Lets the team leader enter a dungeon with the team, or shows why it isn't possible.</summary>
public partial class GroupDungeonChallengeProcessor : SingletonMonobehaviour<GroupDungeonChallengeProcessor>
{
    int mapId, lineId;

    static DungeonModel Dungeons => DungeonModel.Instance;

    public void GroupChallengeDungeon(int dataMapId, int line, bool autoMatch)
    {
        (mapId, lineId) = (dataMapId, line);
        // This dungeon can't be entered by the team leader's choice.
        if (mapId == GeneralDefine.ruinsTranscriptMapId) return;
        if (mapId == MapIds.HazyIncident)
        {
            if (!HazyRegionModel.Instance.HasIncidentByMapID(mapId)) { SysNotifyMgr.Instance.ShowTip("TeamFBFail2"); return; }
        }
        else if (!Dungeons.TestChallange(new(mapId, lineId), out int error))
        {
            ProcessEnterDungeonError(error);
            if (mapId == MapIds.FairyLand && error == DungeonEntryError.NoTickets) TeamFailEnterDungeonHandle.Instance.HandleFairyLand(1, 6);
            return;
        }
        Dungeons.GroupChallenge(mapId, lineId);
    }

    public void ProcessEnterDungeonError(int error)
    {
        var row = DungeonConfig.Get(Dungeons.GetDungeonId(mapId, lineId));
        int map = row?.MapID ?? mapId;
        switch (error)
        {
            case DungeonEntryError.WaitingTime: SysNotifyMgr.Instance.ShowTip("DungeoninCoolTime"); break;
            case DungeonEntryError.LevelTooLow: SysNotifyMgr.Instance.ShowTip("Dungeon_NeedsLevel", row?.LVLimitMin); break;
            case DungeonEntryError.NoEntriesLeft: SysNotifyMgr.Instance.ShowTip("GeRen_qorth_268121", map); break;
            case DungeonEntryError.NoTickets: SysNotifyMgr.Instance.ShowTip("GeRen_qorth_157069", map); break;
        }
    }
}
