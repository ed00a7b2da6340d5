using Vexal.UI;

/// <summary>The points that the player has given to each reiki root.</summary>
public class HB107_tagMCRolePointInfo : GameNetPackBasic
{
    [BYTE] public byte PointAttrIDCount;
    [BYTE(nameof(PointAttrIDCount))] public byte[] PointAttrIDList;
    [DWORD(nameof(PointAttrIDCount))] public uint[] PointValueList;
}

public class DTCB107_tagMCRolePointInfo : DtcBasic<HB107_tagMCRolePointInfo>
{
    public override void Done(HB107_tagMCRolePointInfo record) => ReikiRootModel.Instance.ReceivePackage(record);
}
