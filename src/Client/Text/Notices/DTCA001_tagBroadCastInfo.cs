using Vexal.UI;

public class DTCA001_tagBroadCastInfo : DtcBasic<HA001_tagBroadCastInfo>
{
    public override void Done(HA001_tagBroadCastInfo told) => ModelCenter.Instance.GetModel<GMNotify>().Notify(told);
}
