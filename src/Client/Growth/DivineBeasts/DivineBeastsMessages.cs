using Vexal.UI;

/// <summary>Help-battle places bought for the divine beasts.</summary>
public class HA3C0_tagMCDogzInfo : GameNetPackBasic
{
    [BYTE] public byte BuyHelpbattleCount;
}

public class DTCA3C0_tagMCDogzInfo : DtcBasic<HA3C0_tagMCDogzInfo>
{
    public override void Done(HA3C0_tagMCDogzInfo record) => DogzModel.Instance.SetServerAddAssistDogzCnt(record);
}

/// <summary>One divine beast's help-battle state (1 in help battle, 0 not).</summary>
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

[Wrapped(0x03FE)]
public class CA5C1_tagCMDogzUnEquipItem : GameNetPackBasic
{
    [BYTE] public byte DogzID, EquipPlace;
}

/// <summary>1 sends the beast into help battle, 0 calls it back.</summary>
[Wrapped(0x03FE)]
public class CA5C2_tagCMDogzBattleStateChange : GameNetPackBasic
{
    [BYTE] public byte DogzID, BatteState;
}

/// <summary>Buys one more help-battle place.</summary>
[Wrapped(0x03FE)] public class CA5C3_tagCMDogzBuyBatteCount : GameNetPackBasic;

/// <summary>Reinforces one beast equipment piece by devouring the listed items, each with a count.</summary>
[Wrapped(0x03FE)]
public class CA5C4_tagCMDogzEquipPlus : GameNetPackBasic
{
    [BYTE] public byte EquipIndex, IndexCount;
    [BYTE(nameof(IndexCount))] public byte[] IndexList;
    [DWORD(nameof(IndexCount))] public uint[] IndexUseCountList;
    [BYTE] public byte IsDouble;
}
