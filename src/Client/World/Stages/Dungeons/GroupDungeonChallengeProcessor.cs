namespace Vexal.UI;

/// <summary>Lets the team leader enter a dungeon with the team, or shows why it isn't possible.</summary>
public partial class GroupDungeonChallengeProcessor : SingletonMonobehaviour<GroupDungeonChallengeProcessor>
{
    const int NoTickets = 5;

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
            if (mapId == MapIds.FairyLand && error == NoTickets) TeamFailEnterDungeonHandle.Instance.HandleFairyLand(1, 6);
            return;
        }
        Dungeons.GroupChallenge(mapId, lineId);
    }

    public void ProcessEnterDungeonError(int error)
    {
        int map = DungeonConfig.Get(Dungeons.GetDungeonId(mapId, lineId))?.MapID ?? mapId;
        switch (error)
        {
            case 1: SysNotifyMgr.Instance.ShowTip("DungeoninCoolTime"); break;
            case 2: SysNotifyMgr.Instance.ShowTip("DemonJar_Text2"); break;
            case 4: SysNotifyMgr.Instance.ShowTip("GeRen_qorth_268121", map); break;
            case NoTickets: SysNotifyMgr.Instance.ShowTip("GeRen_qorth_157069", map); break;
        }
    }
}
