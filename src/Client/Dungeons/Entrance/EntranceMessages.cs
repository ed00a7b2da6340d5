using Vexal.UI;

/// <summary>The last entry time of each dungeon map.</summary>
public class HA703_tagMCFBEnterTickList : GameNetPackBasic
{
    [BYTE] public byte Cnt;
    [Many(nameof(Cnt))] public tagMCFBEnterTick[] EnterTickList;

    public class tagMCFBEnterTick
    {
        [DWORD] public uint MapID, LastEnterTick;
    }
}

public class DTCA703_tagMCFBEnterTickList : DtcBasic<HA703_tagMCFBEnterTickList>
{
    public override void Done(HA703_tagMCFBEnterTickList record) { if (record.EnterTickList is { Length: > 0 } list) DungeonModel.Instance.UpdateEnterCoolDown(list); }
}

/// <summary>Clear the enter cool-down of a dungeon map.</summary>
[Wrapped(0x03FE)]
public class CA210_tagCMClearFBCD : GameNetPackBasic
{
    [DWORD] public uint MapID;
}

/// <summary>Entries bought per dungeon data map id.</summary>
public class HA3BD_tagMCBuyEnterInfo : GameNetPackBasic
{
    [BYTE] public byte FBCount;
    [Many(nameof(FBCount))] public tagMCBuyInfo[] FBInfo;

    public class tagMCBuyInfo
    {
        [DWORD] public uint FBID;
        [BYTE] public byte BuyCount;
    }
}

public class DTCA3BD_tagMCBuyEnterInfo : DtcBasic<HA3BD_tagMCBuyEnterInfo>
{
    public override void Done(HA3BD_tagMCBuyEnterInfo record) { if (record.FBInfo is { Length: > 0 } bought) DungeonModel.Instance.UpdateRecords(bought); }
}

[Wrapped(0x03FE)]
public class CA505_tagCMBeginFBWipeOut : GameNetPackBasic
{
    [DWORD] public uint MapID;
    [WORD] public ushort LineID;
    [BYTE] public byte Cnt, IsFinish;
    [DWORD] public uint DataEx;
}

/// <summary>The dungeon's data map id.</summary>
[Wrapped(0x03FE)]
public class CA575_tagCMBuyEnterCount : GameNetPackBasic
{
    [DWORD] public uint FBID;
}

/// <summary>Per dungeon (data map id).</summary>
public class HB209_tagMCFBCntRegainRemainTime : GameNetPackBasic
{
    [BYTE] public byte Cnt;
    [Many(nameof(Cnt))] public tagInfo[] InfoList;

    public class tagInfo
    {
        [DWORD] public uint DataMapID, RemainTime;
        [BYTE] public byte RegainCnt;
    }
}

public class DTCB209_tagMCFBCntRegainRemainTime : DtcBasic<HB209_tagMCFBCntRegainRemainTime>
{
    public override void Done(HB209_tagMCFBCntRegainRemainTime record) => DungeonModel.Instance.UpdateCountRemaintime(record);
}
