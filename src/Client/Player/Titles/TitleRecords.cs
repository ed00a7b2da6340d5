using Vexal.UI;

public class DTC0335_tagPlayerDienstgradPack : DtcBasic<H0335_tagPlayerDienstgradPack>
{
    public override void Done(H0335_tagPlayerDienstgradPack pack) => ModelCenter.Instance.GetModel<TitleModel>().OnRoleTitleRefresh(pack);
}

public class DTC0336_tagPlayerGetDienstgrad : DtcBasic<H0336_tagPlayerGetDienstgrad>
{
    public override void Done(H0336_tagPlayerGetDienstgrad gain) => ModelCenter.Instance.GetModel<TitleModel>().OnRoleTitleRefresh(gain);
}

public class DTC0337_tagPlayerDelDienstgrad : DtcBasic<H0337_tagPlayerDelDienstgrad>
{
    public override void Done(H0337_tagPlayerDelDienstgrad lost) => ModelCenter.Instance.GetModel<TitleModel>().OnRoleTitleRefresh(lost);
}
