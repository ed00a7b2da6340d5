using Vexal.UI;

/// <summary>Tells the client to log in to the cross-server.</summary>
public class HC105_tagMCStartEnterCrossServer : GameNetPackBasic;

public class DTCC105_tagMCStartEnterCrossServer : DtcBasic<HC105_tagMCStartEnterCrossServer>
{
    public override void Done(HC105_tagMCStartEnterCrossServer record) => CrossServerLogin.Instance.CrossServerBossLogin();
}

/// <summary>The hero could not enter the cross-server.</summary>
public class HC106_tagMCEnterCrossServerError : GameNetPackBasic;

public class DTCC106_tagMCEnterCrossServerError : DtcBasic<HC106_tagMCEnterCrossServerError>
{
    public override void Done(HC106_tagMCEnterCrossServerError record) => WindowCenter.Instance.Close<LoadingWin>();
}
