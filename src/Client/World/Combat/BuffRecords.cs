using Vexal.UI;

// Status effects begin and end. Who may do what is the manager's business; the buff model lists the hero's own for the interface.

public class DTC0605_tagObjAddBuff : DtcBasic<H0605_tagObjAddBuff>
{
    public override void Done(H0605_tagObjAddBuff add) => Add(add);

    internal static void Add(H0605_tagObjAddBuff add)
    {
        StatusMgr.Instance.Request(add);
        ModelCenter.Instance.GetModel<BuffModel>().ObjAddBuff(add);
    }
}

public class DTC0617_tagObjAddBuffPack : DtcBasic<H0617_tagObjAddBuffPack>
{
    public override void Done(H0617_tagObjAddBuffPack pack)
    {
        foreach (var one in pack.Items ?? [])
            DTC0605_tagObjAddBuff.Add(new()
            {
                socketType = pack.socketType, ObjType = pack.ObjType, ObjID = pack.ObjID, BuffType = one.BuffType, SkillID = one.SkillID,
                LastTime = one.LastTime,
                Value = one.Value, Value1 = one.Value1, Value2 = one.Value2, Layer = one.Layer, OwnerID = one.OwnerID, OwnerType = one.OwnerType,
            });
    }
}

public class DTC0606_tagObjDelBuff : DtcBasic<H0606_tagObjDelBuff>
{
    public override void Done(H0606_tagObjDelBuff gone)
    {
        StatusMgr.Instance.Release(gone);
        ModelCenter.Instance.GetModel<BuffModel>().ObjDelBuff((int)gone.ObjID, gone.SkillID);
    }
}

public class DTC0612_tagClearObjBuff : DtcBasic<H0612_tagClearObjBuff>
{
    public override void Done(H0612_tagClearObjBuff gone)
    {
        ModelCenter.Instance.GetModel<BuffModel>().ClearBuff(gone.BuffType, (int)gone.ObjID);
        StatusMgr.Instance.Release(gone.ObjID, gone.BuffType);
    }
}
