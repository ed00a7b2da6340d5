using Vexal.UI;

public class C1001_tagCWatchBillboard : GameNetPackBasic
{
    [BYTE] public byte Type;
}

public class H1001_tagBillboard : GameNetPackBasic
{
    [BYTE] public byte BillboardCount, Type;
    [Many(nameof(BillboardCount))] public tagBillboardList[] Billboard;

    public class tagBillboardList
    {
        [DWORD] public uint ID;
        [Chars(33)] public string Name1;
        [Chars(33)] public string Name2;
        [BYTE] public byte Type2;
        [DWORD] public uint Value1, Value2, CmpValue, CmpValue2, CmpValue3;
    }
}

public class DTC1001_tagBillboard : DtcBasic<H1001_tagBillboard>
{
    public override void Done(H1001_tagBillboard billboard) => RankModel.Instance.ReceivePackage(billboard);
}
