using Vexal.UI;

/// <summary>Pays for a higher use limit of an elixir.</summary>
[Wrapped(0x03FE)]
public class CA317_tagCMAddFruitUseLimit : GameNetPackBasic
{
    [DWORD] public uint ItemID;
}

/// <summary>Recycles attribute fruits.</summary>
[Wrapped(0x03FE)]
public class CA32A_tagCMRecycleAttrFruit : GameNetPackBasic
{
    [BYTE] public byte IndexCount;
    [BYTE(nameof(IndexCount))] public byte[] IndexList;
    [WORD(nameof(IndexCount))] public ushort[] RecycleCountList;
}

/// <summary>The alchemy stove's level and experience.</summary>
public class HA3BF_tagMCPlayerStoveMsg : GameNetPackBasic
{
    [BYTE] public byte StoveLV;
    [DWORD] public uint StoveExp, ItemID;
    [WORD] public ushort ItemCnt, StoveCnt;
    [Many(nameof(StoveCnt))] public tagMCPlayerStoveInfo[] InfoList;

    public class tagMCPlayerStoveInfo
    {
        [DWORD] public uint AlchemyID, StartTime;
        [WORD] public ushort AlchemyTimes;
    }
}

public class DTCA3BF_tagMCPlayerStoveMsg : DtcBasic<HA3BF_tagMCPlayerStoveMsg>
{
    public override void Done(HA3BF_tagMCPlayerStoveMsg record) => AlchemyModel.Instance.ReceivePackage(record);
}

/// <summary>Learns a recipe, or starts or empties an alchemy stove.</summary>
[Wrapped(0x03FE)]
public class CA576_tagCMPlayerRefine : GameNetPackBasic
{
    [DWORD] public uint AlchemyID;
    [WORD] public ushort AlchemyTimes;
    [BYTE] public byte DoType;
}

public class HA321_tagMCPrayElixirResult : GameNetPackBasic
{
    [DWORD] public uint ItemID;
    [BYTE] public byte PrayCnt;
}

public class DTCA321_tagMCPrayElixirResult : DtcBasic;
