using Vexal.UI;

/// <summary>Trains the equipment place once.</summary>
[Wrapped(0x03FE)]
public class CA325_tagCMEquipXLAttrChange : GameNetPackBasic
{
    [BYTE] public byte EquipPlace, CheckUseGoldAttr;
}

/// <summary>Settles the last training.</summary>
[Wrapped(0x03FE)]
public class CA326_tagCMEquipXLAttrChangeOK : GameNetPackBasic
{
    [BYTE] public byte EquipPlace, IsSave;
}

/// <summary>The training of each listed equipment place.</summary>
public class HA3BB_tagMCEquipPartXLAttrInfo : GameNetPackBasic
{
    [BYTE] public byte Count;
    [Many(nameof(Count))] public tagMCEquipPartXLAttr[] InfoList;

    public class tagMCEquipPartXLAttr
    {
        [BYTE] public byte EquipPlace, XLAttrLV, XLAttrCnt;
        [Many(nameof(XLAttrCnt))] public tagMCEquipPartXLAttrValue[] XLAttrList;
    }

    public class tagMCEquipPartXLAttrValue
    {
        [DWORD] public uint XLAttrValue, XLAttrChange;
    }
}

public class DTCA3BB_tagMCEquipPartXLAttrInfo : DtcBasic<HA3BB_tagMCEquipPartXLAttrInfo>
{
    const byte ValueCount = 3;

    /// <summary>A slot always has three trained values, even if the record has more or fewer.</summary>
    public override void Done(HA3BB_tagMCEquipPartXLAttrInfo record)
    {
        foreach (var thing in record.InfoList ?? [])
            if (thing is { XLAttrCnt: > ValueCount, XLAttrList: not null })
                (thing.XLAttrCnt, thing.XLAttrList) = (ValueCount, thing.XLAttrList[..ValueCount]);
        EquipTrainModel.Instance.UpdateEquipTrainInfo(record);
    }
}
