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
    public override void Done(HA708_tagMCRunTaskAwardInfo record) => ModelCenter.Instance.GetModel<TaskModel>().RunTaskAwarInfo(record);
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
    public override void Done(HB104_tagMCStoryMissionStateInfo record) => ModelCenter.Instance.GetModel<StoryMissionsModel>().StoryMissionStateInfo(record);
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

/// <summary>The hero breaks a talk off.</summary>
public class C080A_tagCCancelEvent : GameNetPackBasic
{
    [BYTE] public short Type;
}

/// <summary>The hero talks to somebody there.</summary>
[Wrapped(0x03FE)]
public class CC106_tagCMCrossNPCTalk : GameNetPackBasic
{
    [DWORD] public uint ObjID, NPCID;
    [WORD] public ushort PosX, PosY;
}
