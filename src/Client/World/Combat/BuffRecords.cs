using Vexal.UI;

// Start and end of status effects (buffs). StatusMgr applies them, and BuffModel shows those of the hero in the interface.

public class H0605_tagObjAddBuff : GameNetPackBasic
{
    [BYTE] public byte ObjType;
    [DWORD] public uint ObjID;
    [BYTE] public byte BuffType;
    [WORD] public ushort SkillID;
    /// <see cref="LastTime"/> is in milliseconds.
    [DWORD] public uint LastTime, Value, Value1, Value2;
    [BYTE] public byte Layer;
    [DWORD] public uint OwnerID;
    [BYTE] public byte OwnerType;
}

public class DTC0605_tagObjAddBuff : DtcBasic<H0605_tagObjAddBuff>
{
    public override void Done(H0605_tagObjAddBuff add) => Add(add);

    internal static void Add(H0605_tagObjAddBuff add)
    {
        StatusMgr.Instance.Request(add);
        BuffModel.Instance.ObjAddBuff(add);
    }
}

/// <summary>Several status effects start on one object.</summary>
public class H0617_tagObjAddBuffPack : GameNetPackBasic
{
    [BYTE] public byte ObjType;
    [DWORD] public uint ObjID, ItemCount;
    [Many(nameof(ItemCount))] public tagObjAddBuffPackItem[] Items;

    public class tagObjAddBuffPackItem
    {
        [BYTE] public byte BuffType;
        [WORD] public ushort SkillID;
        [DWORD] public uint LastTime, Value, Value1, Value2, OwnerID;
        [BYTE] public byte OwnerType, Layer;
    }
}

public class DTC0617_tagObjAddBuffPack : DtcBasic<H0617_tagObjAddBuffPack>
{
    public override void Done(H0617_tagObjAddBuffPack pack)
    {
        foreach (var item in pack.Items ?? [])
            DTC0605_tagObjAddBuff.Add(new()
            {
                socketType = pack.socketType, ObjType = pack.ObjType, ObjID = pack.ObjID, BuffType = item.BuffType, SkillID = item.SkillID,
                LastTime = item.LastTime,
                Value = item.Value, Value1 = item.Value1, Value2 = item.Value2, Layer = item.Layer, OwnerID = item.OwnerID,
                OwnerType = item.OwnerType,
            });
    }
}

public class H0606_tagObjDelBuff : GameNetPackBasic
{
    [BYTE] public byte ObjType;
    [DWORD] public uint ObjID;
    [BYTE] public byte BuffType;
    [WORD] public ushort SkillID;
}

public class DTC0606_tagObjDelBuff : DtcBasic<H0606_tagObjDelBuff>
{
    public override void Done(H0606_tagObjDelBuff record)
    {
        StatusMgr.Instance.Release(record);
        BuffModel.Instance.ObjDelBuff((int)record.ObjID, record.SkillID);
    }
}

/// <summary>All status effects of one kind end on an object.</summary>
public class H0612_tagClearObjBuff : GameNetPackBasic
{
    [BYTE] public byte ObjType;
    [DWORD] public uint ObjID;
    [BYTE] public byte BuffType;
}

public class DTC0612_tagClearObjBuff : DtcBasic<H0612_tagClearObjBuff>
{
    public override void Done(H0612_tagClearObjBuff record)
    {
        BuffModel.Instance.ClearBuff(record.BuffType, (int)record.ObjID);
        StatusMgr.Instance.Release(record.ObjID, record.BuffType);
    }
}
