using Vexal.UI;

/// <summary>How many inspirations the hero has bought in the current dungeon, per currency type paid.</summary>
public class HA30A_tagMCFBEncourageInfo : GameNetPackBasic
{
    [BYTE] public byte Cnt;
    [Many(nameof(Cnt))] public tagMCFBEncourageCnt[] InfoList;

    public class tagMCFBEncourageCnt
    {
        [BYTE] public byte MoneyType, EncourageCnt;
    }
}

public class DTCA30A_tagMCFBEncourageInfo : DtcBasic<HA30A_tagMCFBEncourageInfo>
{
    public override void Done(HA30A_tagMCFBEncourageInfo record)
    {
        foreach (var bought in record.InfoList ?? []) DungeonModel.Instance.UpdateInspireLevel(bought.MoneyType, bought.EncourageCnt);
    }
}

public class HB215_tagMCFBBuyBuffInfo : GameNetPackBasic
{
    [BYTE] public byte Cnt;
    [Many(nameof(Cnt))] public tagMCFBBuyBuffTime[] InfoList;

    public class tagMCFBBuyBuffTime
    {
        [DWORD] public uint MapID;
        [WORD] public ushort MoneyCnt;
        [DWORD] public uint BuyTime;
    }
}

public class DTCB215_tagMCFBBuyBuffInfo : DtcBasic<HB215_tagMCFBBuyBuffInfo>
{
    public override void Done(HB215_tagMCFBBuyBuffInfo record) => DungeonUseBuffModel.Instance.ReceivePackage(record);
}

/// <summary>Buy the dungeon buff of that price in that dungeon.</summary>
[Wrapped(0x03FE)]
public class CB10A_tagCMFBBuyBuff : GameNetPackBasic
{
    [DWORD] public uint MapID;
    [WORD] public ushort MoneyCnt;
}
