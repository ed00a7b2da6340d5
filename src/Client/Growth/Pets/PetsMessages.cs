using Vexal.UI;

/// <summary>Unlocks a pet.</summary>
[Wrapped(0x03FE)]
public class CA702_tagCMActivatePet : GameNetPackBasic
{
    [DWORD] public uint PetNPCID;
    [BYTE] public byte IsUseGold;
}

/// <summary>Feeds a pet.</summary>
[Wrapped(0x03FE)]
public class CA704_tagCMPetClassUP : GameNetPackBasic
{
    [BYTE] public byte PetItemIndex;
    [WORD] public ushort UseItemCnt;
}

/// <summary>How many items with a use limit the player has used, for example attribute stones and elixirs.</summary>
public class HA339_tagMCAttrFruitEatCntList : GameNetPackBasic
{
    [BYTE] public byte count;
    [Many(nameof(count))] public tagMCAttrFruitEatCnt[] EatCntList;

    public class tagMCAttrFruitEatCnt
    {
        [DWORD] public uint ItemID;
        [WORD] public ushort EatCnt;
        [DWORD] public uint ItemAddCnt, ItemBreakCnt;
    }
}

public class DTCA339_tagMCAttrFruitEatCntList : DtcBasic<HA339_tagMCAttrFruitEatCntList>
{
    public override void Done(HA339_tagMCAttrFruitEatCntList record)
    {
        PetModel.Instance.PetA339(record);
        MountModel.Instance.MountHA339(record);
        PackModel.Instance.UpdateItemSumUseCnt(record);
        AlchemyModel.Instance.ReceivePackage(record);
    }
}

/// <summary>Requests that the pet at this index of the pet pack accompanies the hero.</summary>
public class C1603_tagCPetStateChange : GameNetPackBasic
{
    [DWORD] public uint PetID;
    [BYTE] public byte State;
}

public class HB701_tagMCPetLV : GameNetPackBasic
{
    [WORD] public ushort PetLV;
    [DWORD] public uint PetExp, PetClassExp, PetSeting;
}

public class DTCB701_tagMCPetLV : DtcBasic;
