using Vexal.UI;

/// <summary>The server has sorted a pack.</summary>
public class H0316_tagPackResetOK : GameNetPackBasic
{
    [BYTE] public byte Type;
}

public class DTC0316_tagPackResetOK : DtcBasic<H0316_tagPackResetOK>
{
    public override void Done(H0316_tagPackResetOK sorted) => PackModel.Instance.PackResetOk(sorted);
}
