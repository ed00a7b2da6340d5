using Vexal.UI;

/// <summary>Inserts a gem from the bag into a socket.</summary>
[Wrapped(0x03FE)]
public class CA304_tagCMEquipEnchase : GameNetPackBasic
{
    [BYTE] public byte EquipIndex, StoneIndex, HoleIndex;
}

/// <summary>Takes the gem out of the socket.</summary>
[Wrapped(0x03FE)]
public class CA305_tagCMEquipStonePick : GameNetPackBasic
{
    [BYTE] public byte EquipIndex, HoleIndex;
}

/// <summary>Upgrades the gem in the socket. UpWay: 0 buys missing material with diamonds, 1 uses only gems.</summary>
[Wrapped(0x03FE)]
public class CA306_tagCMEquipStoneUpgrade : GameNetPackBasic
{
    [BYTE] public byte EquipIndex, HoleIndex, UpWay;
}

/// <summary>The gems in the sockets of each listed equipment slot.</summary>
public class HA3BC_tagMCStoneInfo : GameNetPackBasic
{
    [BYTE] public byte EquipCount;
    [Many(nameof(EquipCount))] public tagMCStoneMsg[] InfoList;

    public class tagMCStoneMsg
    {
        [BYTE] public byte EquipPlace, MaxStoneCount;
        [DWORD(nameof(MaxStoneCount))] public uint[] StoneInfo;
        [BYTE(nameof(MaxStoneCount))] public byte[] StoneBind;
    }
}

public class DTCA3BC_tagMCStoneInfo : DtcBasic<HA3BC_tagMCStoneInfo>
{
    const byte HoleCount = 4;

    /// <summary>Equipment always has four sockets, even if the record has more or fewer.</summary>
    public override void Done(HA3BC_tagMCStoneInfo record)
    {
        foreach (var info in record.InfoList ?? [])
            if (info is { MaxStoneCount: > HoleCount, StoneInfo: not null })
                (info.MaxStoneCount, info.StoneInfo) = (HoleCount, info.StoneInfo[..HoleCount]);
        EquipGemModel.Instance.ReceivePackage(record);
    }
}
