// What the game server knows of other players and their things.

/// <summary>Asks for a piece that somebody showed in the chat.</summary>
[Wrapped(0x1801)]
public class CA905_tagCGQueryNotifyEquipDetailInfo : GameNetPackBasic
{
    [Chars(40)] public string ItemGUID;
}

public class HA905_tagGCNotifyEquipDetailInfo : GameNetPackBasic
{
    [Chars(40)] public string ItemGUID;
    [DWORD] public uint ItemID;
    [BYTE] public byte Star;
    [WORD] public ushort PlusLV;
    [BYTE] public byte EvolveLV, WashLV, WashValueCount;
    [WORD(nameof(WashValueCount))] public ushort[] WashValueList;
    [BYTE] public byte StoneIDCount;
    [DWORD(nameof(StoneIDCount))] public uint[] StoneIDList;
    [BYTE] public byte ClassEquipCount;
    /// <summary>What its owner wears.</summary>
    [Many(nameof(ClassEquipCount))] public tagGCNotifyEquipInfo[] ClassEquipList;

    public class tagGCNotifyEquipInfo
    {
        [DWORD] public uint ItemID;
        [BYTE] public byte Star;
    }
}
