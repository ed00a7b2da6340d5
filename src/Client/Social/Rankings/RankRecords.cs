using Vexal.UI;

public class DTC1001_tagBillboard : DtcBasic<H1001_tagBillboard>
{
    public override void Done(H1001_tagBillboard billboard) => ModelCenter.Instance.GetModel<RankModel>().ReceivePackage(billboard);
}
