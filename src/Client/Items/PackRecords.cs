using Vexal.UI;

public class DTC0316_tagPackResetOK : DtcBasic<H0316_tagPackResetOK>
{
    public override void Done(H0316_tagPackResetOK sorted) => ModelCenter.Instance.GetModel<PackModel>().PackResetOk(sorted);
}
