using Vexal.UI;

public class HA301_tagTrainHorseData : GameNetPackBasic
{
    [BYTE] public byte LV;
    [DWORD] public uint EatItemCount, SkinPlusState;
}

public class DTCA301_tagTrainHorseData : DtcBasic<HA301_tagTrainHorseData>
{
    public override void Done(HA301_tagTrainHorseData record) => ModelCenter.Instance.GetModel<MountModel>().MountHA301(record);
}

/// <summary>The mount (or mount skin) to activate.</summary>
[Wrapped(0x03FE)]
public class CA501_tagPlayerActivateHorse : GameNetPackBasic
{
    [DWORD] public uint HorseID;
}

[Wrapped(0x03FE)]
public class CA502_tagPlayerChooseHorse : GameNetPackBasic
{
    [BYTE] public byte ChooseType, LVID;
}

/// <summary>Mount feeding.</summary>
[Wrapped(0x03FE)]
public class CA527_tagCMHorseUp : GameNetPackBasic
{
    [WORD] public ushort UseItemCnt;
    [BYTE] public byte IsAutoBuy;
}
