using Vexal.UI;

/// <summary>How many NPCs of each id remain on a map.</summary>
public class HA714_tagMCNPCCntList : GameNetPackBasic
{
    [DWORD] public uint MapID;
    [BYTE] public byte NPCInfoCnt;
    [Many(nameof(NPCInfoCnt))] public tagMCNPCCntInfo[] NPCInfoList;

    public class tagMCNPCCntInfo
    {
        [DWORD] public uint NPCID, Cnt;
    }
}

public class DTCA714_tagMCNPCCntList : DtcBasic<HA714_tagMCNPCCntList>
{
    public override void Done(HA714_tagMCNPCCntList record)
    {
        CrossServerBossModel.Instance.UpdateMonsterSurplusInfo(record);
        HazyGrassModel.Instance.ReceivePackage(record);
    }
}

/// <summary>The boss kind whose kill count is bought.</summary>
[Wrapped(0x03FE)]
public class CA50A_tagCMBuyKillBossCnt : GameNetPackBasic
{
    [WORD] public ushort KillBossMark;
}

/// <summary>The map lines (parallel copies of the map) of each boss, and its state on each: 1 if it is alive.</summary>
public class HA901_tagGCBossShuntLineStateInfo : GameNetPackBasic
{
    [BYTE] public byte Count;
    [Many(nameof(Count))] public tagGCBossShuntLineState[] BossLineStateInfo;

    public class tagGCBossShuntLineState
    {
        [DWORD] public uint BossID;
        [BYTE] public byte LineCount;
        [BYTE(nameof(LineCount))] public byte[] LineIDList;
        [BYTE(nameof(LineCount))] public byte[] StateList;
    }
}

public class DTCA901_tagGCBossShuntLineStateInfo : DtcBasic<HA901_tagGCBossShuntLineStateInfo>
{
    public override void Done(HA901_tagGCBossShuntLineStateInfo record) => FindPreciousModel.Instance.OnUpdateBossLineInfos(record);
}

public class HA902_tagGCGameWorldBossInfo : GameNetPackBasic
{
    [BYTE] public byte BossCnt;
    [Many(nameof(BossCnt))] public tagBossInfoObj[] BossInfoList;

    public class tagBossInfoObj
    {
        [DWORD] public uint BossID;
        [BYTE] public byte IsAlive;
        [WORD] public ushort RecordLen;
        [Chars(nameof(RecordLen))] public string KillRecord;
        [DWORD] public uint RefreshSecond, RefreshCD;
    }
}

public class DTCA902_tagGCGameWorldBossInfo : DtcBasic<HA902_tagGCGameWorldBossInfo>
{
    public override void Done(HA902_tagGCGameWorldBossInfo record) => FindPreciousModel.Instance.OnUpdateBossInfos(record);
}

/// <summary>Refresh times of the cross-server boss map's treasure boxes and elite monsters.</summary>
public class HA904_tagGCDogzNPCRefreshTime : GameNetPackBasic
{
    [BYTE] public byte Cnt;
    [Many(nameof(Cnt))] public tagDogzTimeInfoObj[] InfoList;

    public class tagDogzTimeInfoObj
    {
        [DWORD] public uint NPCID, RefreshSecond;
    }
}

public class DTCA904_tagGCDogzNPCRefreshTime : DtcBasic<HA904_tagGCDogzNPCRefreshTime>
{
    public override void Done(HA904_tagGCDogzNPCRefreshTime record) => CrossServerBossModel.Instance.UpdateBoxOrEliteRefreshTime(record);
}

/// <summary>The hero's boss subscriptions.</summary>
public class HA909_tagGCBossAttentionInfo : GameNetPackBasic
{
    [BYTE] public byte BossCnt;
    [Many(nameof(BossCnt))] public tagGCBossAttention[] BossList;

    public class tagGCBossAttention
    {
        [DWORD] public uint BossID;
        [BYTE] public byte AddState;
    }
}

public class DTCA909_tagGCBossAttentionInfo : DtcBasic<HA909_tagGCBossAttentionInfo>
{
    public override void Done(HA909_tagGCBossAttentionInfo record) => FindPreciousModel.Instance.OnUpdateBossSubscribe(record);
}

[Wrapped(0x1801)]
public class CA903_tagCGAttentionBoss : GameNetPackBasic
{
    [BYTE] public byte IsAdd;
    [DWORD] public uint BossID;
}

/// <summary>An empty list asks for all bosses.</summary>
[Wrapped(0x1801)]
public class CA904_tagCGQueryBossInfo : GameNetPackBasic
{
    [BYTE] public byte Count;
    [DWORD(nameof(Count))] public uint[] BossIDList;
}

/// <summary>The entrance scene of the boss has ended, so the dungeon fight can start.</summary>
[Wrapped(0x03FE)] public class CB104_tagCMClientStartFB : GameNetPackBasic;

/// <summary>For each boss type: how many bosses the hero has killed today, and how many additional kills he has got from items or bought.</summary>
public class HA3B7_tagMCBOSSAttactCnt : GameNetPackBasic
{
    [BYTE] public byte Cnt;
    [Many(nameof(Cnt))] public tagMCBossCntInfo[] KillCntInfoList;

    public class tagMCBossCntInfo
    {
        [BYTE] public byte BossType;
        [DWORD] public uint KillCnt, ItemAddCnt;
        [BYTE] public byte BuyCnt;
    }
}

public class DTCA3B7_tagMCBOSSAttactCnt : DtcBasic<HA3B7_tagMCBOSSAttactCnt>
{
    const int World = 0, Home = 1, CrossServer = 2;

    public override void Done(HA3B7_tagMCBOSSAttactCnt record)
    {
        foreach (var killInfo in record.KillCntInfoList ?? [])
            SetKillCounts(killInfo.BossType, (int)killInfo.KillCnt, (int)killInfo.ItemAddCnt, killInfo.BuyCnt);
    }

    static void SetKillCounts(int kind, int killCount, int extra, int bought)
    {
        switch (kind)
        {
            case World:
                WorldBossModel.Instance.wearyValue = killCount;
                WorldBossModel.Instance.extraBossWearyValue = extra;
                break;
            case Home:
                BossHomeModel.Instance.wearyValue = killCount;
                BossHomeModel.Instance.boughtTimes = bought;
                break;
            case CrossServer:
                CrossServerBossModel.Instance.wearyValue = killCount;
                CrossServerBossModel.Instance.buyCnt = bought;
                break;
        }
    }
}

public class HB415_tagMCBossHurtValueRankInfo : GameNetPackBasic
{
    [DWORD] public uint ObjID;
    [BYTE] public byte HurtCount;
    [Many(nameof(HurtCount))] public tagHurtValue[] HurtValueList;
    [BYTE] public byte AssistHurtCount;
    [Many(nameof(AssistHurtCount))] public tagAssistHurtValue[] AssistHurtValueList;

    public class tagHurtValue
    {
        [BYTE] public byte HurtType;
        [DWORD] public uint HurtID;
        [Chars(33)] public string HurtName;
        [DWORD] public uint HurtValue, HurtValueEx;
    }

    public class tagAssistHurtValue
    {
        [DWORD] public uint PlayerID;
        [Chars(33)] public string PlayerName;
        [DWORD] public uint HurtValue, HurtValueEx;
    }
}

public class DTCB415_tagMCBossHurtValueRankInfo : DtcBasic<HB415_tagMCBossHurtValueRankInfo>
{
    public override void Done(HB415_tagMCBossHurtValueRankInfo record) => DungeonModel.Instance.UpdateBossHurtRank(record);
}
