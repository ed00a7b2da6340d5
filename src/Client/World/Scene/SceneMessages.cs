using Vexal.UI;

/// <summary>Asks the server for an object that stores the health of an enemy whom this client simulates.</summary>
[Wrapped(0x03FE)]
public class CB40C_tagCMSummonPriWoodPile : GameNetPackBasic
{
    [DWORD] public uint NPCID;
    [BYTE] public byte Count;
    [DWORD] public uint HP, HPEx;
}

/// <summary>The hero jumps to this position of the map.</summary>
[Wrapped(0x03FE)]
public class CB40B_tagCMMoveByType : GameNetPackBasic
{
    [WORD] public ushort PosX, PosY;
    [BYTE] public byte MoveType;
}

/// <summary>The newcomer-guide completion bit set.</summary>
public class HA710_tagMCGuideState : GameNetPackBasic
{
    [BYTE] public byte Count;
    [DWORD(nameof(Count))] public uint[] GuideState;
}

public class DTCA710_tagMCGuideState : DtcBasic<HA710_tagMCGuideState>
{
    public override void Done(HA710_tagMCGuideState record)
    {
        var states = record.GuideState ?? [];
        NewBieCenter.Instance.ResetGuideRecords(states);
        BossShowModel.Instance.UpdateState(states);
    }
}

public class HA712_tagMCNPCShow : GameNetPackBasic
{
    [DWORD] public uint NPCID;
}

public class DTCA712_tagMCNPCShow : DtcBasic<HA712_tagMCNPCShow>
{
    public override void Done(HA712_tagMCNPCShow record) => BossShowModel.Instance.StartBossShow((int)record.NPCID);
}

/// <summary>Per normal map, the current and the maximum player count of each line, lines in order from line 1.</summary>
public class HA006_tagGCPyServerMapState : GameNetPackBasic
{
    [BYTE] public byte MapCount;
    [Many(nameof(MapCount))] public tagMapState[] MapStateList;

    public class tagMapState
    {
        [DWORD] public uint MapID;
        [BYTE] public byte LineCnt;
        [DWORD(nameof(LineCnt))] public uint[] LineCurPlayerCntList;
        [DWORD(nameof(LineCnt))] public uint[] LineMaxPlayerCntList;
    }
}

public class DTCA006_tagGCPyServerMapState : DtcBasic<HA006_tagGCPyServerMapState>
{
    public override void Done(HA006_tagGCPyServerMapState record) => MapModel.Instance.UpdateMapLines(record);
}

public class HA007_tagGCFBLinePlayerCnt : GameNetPackBasic
{
    [DWORD] public uint MapID;
    [BYTE] public byte Count;
    [Many(nameof(Count))] public tagGCFBLineInfo[] FBLineInfoList;

    public class tagGCFBLineInfo
    {
        [BYTE] public byte FBLineID;
        [WORD] public ushort PlayerCnt, ExtraStrLen;
        [Chars(nameof(ExtraStrLen))] public string ExtraStr;
    }
}

public class DTCA007_tagGCFBLinePlayerCnt : DtcBasic<HA007_tagGCFBLinePlayerCnt>
{
    public override void Done(HA007_tagGCFBLinePlayerCnt record)
    {
        MapModel.Instance.UpdateDungeonMapLines(record);
        SablecrestBossModel.Instance.OnReceivePackage(record);
        RidingPetBossModel.Instance.ReceivePackage(record);
        AllianceBossModel.Instance.ReceivePackage(record);
        HazyDemonKingModel.Instance.ReceivePackage(record);
    }
}

/// <summary>Ask for the line counts of a normal map.</summary>
[Wrapped(0x1801)]
public class CA003_tagPyGetLineState : GameNetPackBasic
{
    [DWORD] public uint MapID;
}

/// <summary>Asks that the hero's guard pick up the listed ground drops, by their map item ids.</summary>
[Wrapped(0x03FE)]
public class CA312_tagCMGuardPickupItem : GameNetPackBasic
{
    [WORD] public ushort ItemCount;
    [WORD(nameof(ItemCount))] public ushort[] MapItemID;
}

/// <summary>The ground-item ids that the hero's item-picking guard has picked up.</summary>
public class HA812_tagMCGuradPickupItemSucc : GameNetPackBasic
{
    [WORD] public ushort ItemCount;
    [WORD(nameof(ItemCount))] public ushort[] MapItemID;
}

public class DTCA812_tagMCGuradPickupItemSucc : DtcBasic<HA812_tagMCGuradPickupItemSucc>
{
    public override void Done(HA812_tagMCGuradPickupItemSucc record) { if (record.MapItemID is { Length: > 0 } drops) DropItemManager.GuardPickupItemSucc(drops); }
}

public class HB216_tagMCStartCustomSceneResult : GameNetPackBasic
{
    [DWORD] public uint MapID;
    [WORD] public ushort FuncLineID;
    [BYTE] public byte Result;
}

public class DTCB216_tagMCStartCustomSceneResult : DtcBasic<HB216_tagMCStartCustomSceneResult>
{
    /// <summary>Also lets the hero continue his automatic visits in the hazy region.</summary>
    public override void Done(HB216_tagMCStartCustomSceneResult record)
    {
        ClientDungeonStageUtility.ReceiveStartCustomDungeonResult(record);
        GA_Hero.startAutoHazyRegion = true;
    }
}

/// <summary>Entering a cross-server map is being prepared.</summary>
public class HC104_tagMCPrepareEnterCrossServer : GameNetPackBasic
{
    [DWORD] public uint DataMapID;
}

public class DTCC104_tagMCPrepareEnterCrossServer : DtcBasic<HC104_tagMCPrepareEnterCrossServer>
{
    public override void Done(HC104_tagMCPrepareEnterCrossServer record)
    {
        if (MapResourcesConfig.GetConfig((int)record.DataMapID, 0) is not { } map)
        {
            DebugEx.LogErrorFormat("DTCC104_tagMCPrepareEnterCrossServer.Done: no resources of map {0}", record.DataMapID);
            return;
        }
        LoadingWin.targetMapResId = map.ID;
        WindowCenter.Instance.Open<LoadingWin>();
    }
}

public class C010B_tagCChangeLine : GameNetPackBasic
{
    [BYTE] public short Line;
}

public class C0701_tagPickUpItem : GameNetPackBasic
{
    [DWORD] public uint MapItemID;
}

/// <summary>The dungeon that the client simulates has ended.</summary>
[Wrapped(0x03FE)] public class CA233_tagCMClientExitCustomScene : GameNetPackBasic;

/// <summary>The hero has entered a gate to another map.</summary>
public class C0807_tagCChangeMap : GameNetPackBasic
{
    [DWORD] public uint TransportID;
}

/// <summary>Ask for the line counts of a dungeon map.</summary>
[Wrapped(0x1801)]
public class CA004_tagCGGetFBLinePlayerCnt : GameNetPackBasic
{
    [DWORD] public uint MapID;
    [BYTE] public byte LineCount;
    [BYTE(nameof(LineCount))] public byte[] LineIDList;
}

/// <summary>Ask how many NPCs of the listed ids remain.</summary>
[Wrapped(0x03FE)]
public class CA227_tagCMQueryNPCCntInfo : GameNetPackBasic
{
    [DWORD] public uint MapID;
    [WORD] public ushort LineID;
    [BYTE] public byte IsNoTimeLimit, NPCIDListLen;
    [Chars(nameof(NPCIDListLen))] public string NPCIDList;
}
