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
        ModelCenter.Instance.GetModel<CrossServerBossModel>().UpdateMonsterSurplusInfo(record);
        ModelCenter.Instance.GetModel<HazyGrassModel>().ReceivePackage(record);
    }
}

/// <summary>Gives the first-kill state of each boss by NPC id.</summary>
public class HAB01_tagMCBossFirstKillStateInfo : GameNetPackBasic
{
    [BYTE] public byte BossCount;
    [Many(nameof(BossCount))] public tagMCBossFirstKillState[] FirstKillStateList;

    public class tagMCBossFirstKillState
    {
        [DWORD] public uint NPCID, FKState;
    }
}

public class DTCAB01_tagMCBossFirstKillStateInfo : DtcBasic<HAB01_tagMCBossFirstKillStateInfo>
{
    public override void Done(HAB01_tagMCBossFirstKillStateInfo record) => ModelCenter.Instance.GetModel<BossFirstBloodModel>().BossFirstKillStateInfo(record);
}

public class HAB03_tagMCBossRebornPlayerInfo : GameNetPackBasic
{
    [BYTE] public byte Count;
    [Many(nameof(Count))] public tagMCBossRebornData[] DataList;

    public class tagMCBossRebornData
    {
        [BYTE] public byte ActID;
        [WORD] public ushort CurTimes, GotTimes;
    }
}

public class DTCAB03_tagMCBossRebornPlayerInfo : DtcBasic<HAB03_tagMCBossRebornPlayerInfo>
{
    public override void Done(HAB03_tagMCBossRebornPlayerInfo record) => ModelCenter.Instance.GetModel<BossRebornModel>().UpdateTaskData(record);
}

public class HAC07_tagGCHorsePetBossInfo : GameNetPackBasic
{
    [DWORD] public uint IsEnd;
}

public class DTCAC07_tagGCHorsePetBossInfo : DtcBasic<HAC07_tagGCHorsePetBossInfo>
{
    public override void Done(HAC07_tagGCHorsePetBossInfo record) => ModelCenter.Instance.GetModel<RidingPetBossModel>().ReceivePackage(record);
}

/// <summary>The boss-reborn event's current and total points, and the current and full number of rebirths.</summary>
public class HAC08_tagGCBossRebornPoint : GameNetPackBasic
{
    [DWORD] public uint Point, TotalPoint;
    [WORD] public ushort RebornCnt, TotalRebornCnt;
}

public class DTCAC08_tagGCBossRebornPoint : DtcBasic<HAC08_tagGCBossRebornPoint>
{
    public override void Done(HAC08_tagGCBossRebornPoint record)
    {
        var reborn = ModelCenter.Instance.GetModel<BossRebornModel>();
        reborn.bossRebornIntegral = (int)record.Point;
        reborn.bossRebornIndegralTotal = (int)record.TotalPoint;
        reborn.bossRebornCount = record.RebornCnt;
        reborn.bossRebornFullCnt = record.TotalRebornCnt;
    }
}

/// <summary>The boss kind whose kill count is bought.</summary>
[Wrapped(0x03FE)]
public class CA50A_tagCMBuyKillBossCnt : GameNetPackBasic
{
    [WORD] public ushort KillBossMark;
}

/// <summary>1 when the guild alliance boss activity is over.</summary>
public class HA40C_tagGCAllFamilyBossInfo : GameNetPackBasic
{
    [BYTE] public byte IsEnd;
}

public class DTCA40C_tagGCAllFamilyBossInfo : DtcBasic<HA40C_tagGCAllFamilyBossInfo>
{
    public override void Done(HA40C_tagGCAllFamilyBossInfo record) => ModelCenter.Instance.GetModel<AllianceBossModel>().ReceivePackage(record);
}

/// <summary>For each boss, the map lines it stands on and its state on each (1 = alive).</summary>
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
    public override void Done(HA901_tagGCBossShuntLineStateInfo record) => ModelCenter.Instance.GetModel<FindPreciousModel>().OnUpdateBossLineInfos(record);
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
    public override void Done(HA902_tagGCGameWorldBossInfo record) => ModelCenter.Instance.GetModel<FindPreciousModel>().OnUpdateBossInfos(record);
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
    public override void Done(HA904_tagGCDogzNPCRefreshTime record) => ModelCenter.Instance.GetModel<CrossServerBossModel>().UpdateBoxOrEliteRefreshTime(record);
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
    public override void Done(HA909_tagGCBossAttentionInfo record) => ModelCenter.Instance.GetModel<FindPreciousModel>().OnUpdateBossSubscribe(record);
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

public class HB201_tagMCFMTDoubleState : GameNetPackBasic
{
    [BYTE] public byte IsDouble, OldDouble;
}

public class DTCB201_tagMCFMTDoubleState : DtcBasic<HB201_tagMCFMTDoubleState>
{
    public override void Done(HB201_tagMCFMTDoubleState record)
    {
        var jar = ModelCenter.Instance.GetModel<DemonJarModel>();
        jar.isDoubleAward = record.IsDouble == 1;
        jar.oldDouble = record.OldDouble == 1;
    }
}

/// <summary>Switch the demon jar's double reward on (1) or off (0).</summary>
[Wrapped(0x03FE)]
public class CB103_tagCMSetFMTDouble : GameNetPackBasic
{
    [BYTE] public byte IsDouble;
}

/// <summary>The boss show that opens a dungeon fight has ended.</summary>
[Wrapped(0x03FE)] public class CB104_tagCMClientStartFB : GameNetPackBasic;

[Wrapped(0x03FE)] public class CC104_tagCMExitCrossRealm : GameNetPackBasic;

[Wrapped(0x03FE)]
public class CC105_tagCMEnterCrossServer : GameNetPackBasic
{
    [DWORD] public uint DataMapID;
    [WORD] public ushort LineID;
}

/// <summary>Boss fatigue per boss type.</summary>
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
        foreach (var tired in record.KillCntInfoList ?? []) Set(tired.BossType, (int)tired.KillCnt, (int)tired.ItemAddCnt, tired.BuyCnt);
    }

    static void Set(int kind, int weariness, int extra, int bought)
    {
        switch (kind)
        {
            case World:
                ModelCenter.Instance.GetModel<WorldBossModel>().wearyValue = weariness;
                ModelCenter.Instance.GetModel<WorldBossModel>().extraBossWearyValue = extra;
                break;
            case Home:
                ModelCenter.Instance.GetModel<BossHomeModel>().wearyValue = weariness;
                ModelCenter.Instance.GetModel<BossHomeModel>().boughtTimes = bought;
                break;
            case CrossServer:
                ModelCenter.Instance.GetModel<CrossServerBossModel>().wearyValue = weariness;
                ModelCenter.Instance.GetModel<CrossServerBossModel>().buyCnt = bought;
                break;
        }
    }
}

public class HB212_tagMCMorvaneBossCnt : GameNetPackBasic
{
    [BYTE] public byte Cnt;
}

public class DTCB212_tagMCMorvaneBossCnt : DtcBasic;
