using Vexal.UI;

/// <summary>Trains the equipment slot once. CheckUseGoldAttr has one bit for each value that must rise.</summary>
[Wrapped(0x03FE)]
public class CA325_tagCMEquipXLAttrChange : GameNetPackBasic
{
    [BYTE] public byte EquipPlace, CheckUseGoldAttr;
}

/// <summary>Saves or discards the result of the last training, or raises the training level.</summary>
[Wrapped(0x03FE)]
public class CA326_tagCMEquipXLAttrChangeOK : GameNetPackBasic
{
    [BYTE] public byte EquipPlace, IsSave;
}

/// <summary>The training of each listed equipment slot.</summary>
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
        foreach (var info in record.InfoList ?? [])
            if (info is { XLAttrCnt: > ValueCount, XLAttrList: not null })
                (info.XLAttrCnt, info.XLAttrList) = (ValueCount, info.XLAttrList[..ValueCount]);
        EquipTrainModel.Instance.UpdateEquipTrainInfo(record);
    }
}
