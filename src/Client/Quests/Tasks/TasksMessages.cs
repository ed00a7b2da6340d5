using Vexal.UI;

public class HA708_tagMCRunTaskAwardInfo : GameNetPackBasic
{
    [BYTE] public byte Cnt;
    [Many(nameof(Cnt))] public tagInfo[] InfoList;

    public class tagInfo
    {
        [BYTE] public byte Type;
        [DWORD] public uint Num;
        [BYTE] public byte AwardState;
    }
}

public class DTCA708_tagMCRunTaskAwardInfo : DtcBasic<HA708_tagMCRunTaskAwardInfo>
{
    public override void Done(HA708_tagMCRunTaskAwardInfo record) => TaskModel.Instance.RunTaskAwarInfo(record);
}

/// <summary>Finish a task at once.</summary>
[Wrapped(0x03FE)]
public class CA206_tagCMQuickFinishMission : GameNetPackBasic
{
    [DWORD] public uint MissionID;
    [BYTE] public byte DoType;
}

/// <summary>Claim the end reward of a ring task type (7 bounty, 12 guild).</summary>
[Wrapped(0x03FE)]
public class CA221_tagCMGetRunTaskEndAward : GameNetPackBasic
{
    [BYTE] public byte Type;
}

public class HB104_tagMCStoryMissionStateInfo : GameNetPackBasic
{
    [BYTE] public byte Count;
    [Many(nameof(Count))] public tagMCStoryMissionState[] StoryMissionStateList;

    public class tagMCStoryMissionState
    {
        [BYTE] public byte StoryNum, IsAllFinish;
    }
}

public class DTCB104_tagMCStoryMissionStateInfo : DtcBasic<HB104_tagMCStoryMissionStateInfo>
{
    public override void Done(HB104_tagMCStoryMissionStateInfo record) => StoryMissionsModel.Instance.StoryMissionStateInfo(record);
}

public class C0801_tagCNPCTalk : GameNetPackBasic
{
    [DWORD] public uint NPCID;
    [WORD] public ushort PosX, PosY;
}

public class C0802_tagCNPCAnswer : GameNetPackBasic
{
    [BYTE] public byte AnswerLen;
    [Chars(nameof(AnswerLen))] public string Answer;
}

/// <summary>The hero cancels a dialogue.</summary>
public class C080A_tagCCancelEvent : GameNetPackBasic
{
    [BYTE] public short Type;
}

/// <summary>The hero talks to an NPC on the cross-server.</summary>
[Wrapped(0x03FE)]
public class CC106_tagCMCrossNPCTalk : GameNetPackBasic
{
    [DWORD] public uint ObjID, NPCID;
    [WORD] public ushort PosX, PosY;
}

// Quest records of the server. The quest list is updated first, then features that listen to a certain quest.

/// <summary>One value of a quest, for its texts and steps.</summary>
public class H0820_tagMissionDict : GameNetPackBasic
{
    [DWORD] public uint MissionID;
    [BYTE] public byte DictKeyLen;
    [Chars(nameof(DictKeyLen))] public string DictKey;
    [DWORD] public uint DictValue;
}

public class DTC0820_tagMissionDict : DtcBasic<H0820_tagMissionDict>
{
    public override void Done(H0820_tagMissionDict value)
    {
        var tasks = TaskModel.Instance;
        tasks.TaskRefreshes((int)value.MissionID, value.DictKeyLen, value.DictKey, value.DictValue);
        tasks.Task0820(value);
        tasks.GetTaskGetOnNow((int)value.MissionID, value.DictKey);
        ClientSceneManager.Instance.Handle_0820(value);
        PreFightMission.Instance.HandleNewPlayerMission(value);
    }
}

public class H0823_tagDelMission : GameNetPackBasic
{
    [DWORD] public uint MissionID;
}

public class DTC0823_tagDelMission : DtcBasic<H0823_tagDelMission>
{
    public override void Done(H0823_tagDelMission record)
    {
        TaskModel.Instance.DelMission((int)record.MissionID);
        TreasureModel.Instance.ReceivePackage(record);
    }
}

public class H0826_tagClearMissionDict : GameNetPackBasic
{
    [DWORD] public uint MissionID;
}

public class DTC0826_tagClearMissionDict : DtcBasic<H0826_tagClearMissionDict>
{
    public override void Done(H0826_tagClearMissionDict record) => TaskModel.Instance.DelMission((int)record.MissionID);
}

/// <summary>State and step of a quest.</summary>
public class H0827_tagMissionDesc : GameNetPackBasic
{
    [DWORD] public uint MissionID;
    /// <summary>0 can be accepted, 1 running, 2 can be handed in, 3 done.</summary>
    [BYTE] public byte MissionState;
    [WORD] public ushort DiscriptionIndex;
}

public class DTC0827_tagMissionDesc : DtcBasic<H0827_tagMissionDesc>
{
    public override void Done(H0827_tagMissionDesc mission)
    {
        // In the prologue some ids are steps of the prologue, not quests.
        if (!PreFightMission.Instance.IsStep(mission.MissionID))
            // If a quest has an invalid cell in the table, the others still work.
            WindowCenter.Guard($"Quest {mission.MissionID}", () =>
                TaskModel.Instance.RefreshMissionState(
                    (int)mission.MissionID, mission.MissionState, mission.DiscriptionIndex));
        PreFightMission.Instance.HandleUpdatePackage(mission);
        TreasureModel.Instance.ReceivePackage(mission);
        BossShowModel.Instance.ReceivePackage(mission);
    }
}
