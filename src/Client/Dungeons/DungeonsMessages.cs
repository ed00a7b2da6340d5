using Vexal.UI;

public class HA320_tagMCPlayerFBInfoData : GameNetPackBasic
{
    [BYTE] public byte FBDataCnt;
    [Many(nameof(FBDataCnt))] public tagMCFBInfo[] FBDataList;

    public class tagMCFBInfo
    {
        [DWORD] public uint FBID;
        [WORD] public ushort EnterCnt, RecoverCnt, ItemAddCnt;
        [BYTE] public byte PassGradeCnt;
        [DWORD(nameof(PassGradeCnt))] public uint[] PassGrade;
    }
}

public class DTCA320_tagMCPlayerFBInfoData : DtcBasic<HA320_tagMCPlayerFBInfoData>
{
    public override void Done(HA320_tagMCPlayerFBInfoData record) => DungeonModel.Instance.UpdateRecords(record.FBDataList ?? []);
}

/// <summary>The hero leaves his dungeon.</summary>
public class C0310_tagCExitFB : GameNetPackBasic
{
    [BYTE] public byte Type;
}

public class C0321_tagCEnterFbGameEvent : GameNetPackBasic
{
    [WORD] public ushort MapID, LineID;
}

/// <summary>An action inside the current dungeon.</summary>
[Wrapped(0x03FE)]
public class CA508_tagCMDoFBAction : GameNetPackBasic
{
    [BYTE] public byte ActionType;
    [DWORD] public uint ActionInfo;
}

public class HA908_tagGCRealmFBHelpInfo : GameNetPackBasic
{
    [Chars(33)] public string PlayerName;
    [DWORD] public uint PlayerID;
    [BYTE] public byte RealmLV, Job, JobRank, AtkAdd;
}

public class DTCA908_tagGCRealmFBHelpInfo : DtcBasic;

public class HB214_tagMCCuntomFBPrizeInfo : GameNetPackBasic
{
    [DWORD] public uint MapID;
    [WORD] public ushort FuncLineID;
    [BYTE] public byte PrizeItemCount;
    [DWORD(nameof(PrizeItemCount))] public uint[] PrizeItemIDList;
}

public class DTCB214_tagMCCuntomFBPrizeInfo : DtcBasic;

[Wrapped(0x03FE)]
public class CB101_tagCMClientEndFB : GameNetPackBasic
{
    [DWORD] public uint MapID;
    [WORD] public ushort LineID;
    [DWORD] public uint Data1, Data2;
}
