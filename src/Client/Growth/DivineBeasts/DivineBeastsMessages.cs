using Vexal.UI;

/// <summary>Number of assist places that the player has bought.</summary>
public class HA3C0_tagMCDogzInfo : GameNetPackBasic
{
    [BYTE] public byte BuyHelpbattleCount;
}

public class DTCA3C0_tagMCDogzInfo : DtcBasic<HA3C0_tagMCDogzInfo>
{
    public override void Done(HA3C0_tagMCDogzInfo record) => DogzModel.Instance.SetServerAddAssistDogzCnt(record);
}

/// <summary>Whether a divine beast assists the hero: 1 if it does, 0 if not.</summary>
public class HA3C1_tagMCDogzHelpbattleState : GameNetPackBasic
{
    [BYTE] public byte DogzID, BatteState;
}

public class DTCA3C1_tagMCDogzHelpbattleState : DtcBasic<HA3C1_tagMCDogzHelpbattleState>
{
    public override void Done(HA3C1_tagMCDogzHelpbattleState record) => DogzModel.Instance.SetServerAssistDogzState(record);
}

/// <summary>Beast equipment to put on the divine beast, by index in the beast-item pack.</summary>
[Wrapped(0x03FE)]
public class CA5C0_tagCMDogzEquipItem : GameNetPackBasic
{
    [BYTE] public byte DogzID, EquipIndexCount;
    [BYTE(nameof(EquipIndexCount))] public byte[] EquipIndexList;
}

/// <summary>Takes equipment off a divine beast. EquipPlace 0 stands for all slots.</summary>
[Wrapped(0x03FE)]
public class CA5C1_tagCMDogzUnEquipItem : GameNetPackBasic
{
    [BYTE] public byte DogzID, EquipPlace;
}

/// <summary>BatteState: 1 lets the beast assist the hero, 0 recalls it.</summary>
[Wrapped(0x03FE)]
public class CA5C2_tagCMDogzBattleStateChange : GameNetPackBasic
{
    [BYTE] public byte DogzID, BatteState;
}

/// <summary>Buys one more assist place.</summary>
[Wrapped(0x03FE)] public class CA5C3_tagCMDogzBuyBatteCount : GameNetPackBasic;

/// <summary>Enhances a piece of beast equipment by consuming the listed items.</summary>
[Wrapped(0x03FE)]
public class CA5C4_tagCMDogzEquipPlus : GameNetPackBasic
{
    [BYTE] public byte EquipIndex, IndexCount;
    [BYTE(nameof(IndexCount))] public byte[] IndexList;
    [DWORD(nameof(IndexCount))] public uint[] IndexUseCountList;
    [BYTE] public byte IsDouble;
}
