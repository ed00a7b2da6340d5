using Vexal.UI;

/// <summary>Who logs in, and where his cross-server is.</summary>
public partial class DTC0309_tagPlayerLoginInfo : DtcBasic<H0309_tagPlayerLoginInfo>
{
    public override void Done(H0309_tagPlayerLoginInfo info)
    {
        PlayerDatas.Instance.loginInfo = info;
        if (info.socketType == ServerType.Main)
            GameNetSystem.Instance.UpdateCrossServerData(UIHelper.ServerStringTrim(info.IP), info.Port, (GameNetSystem.CrossServerState)info.CrossState);
        if (DTC0132_tagCreateRoleSucess.waitsForRecord)
        {
            // Only once: this record comes again while the hero is in the world.
            DTC0132_tagCreateRoleSucess.waitsForRecord = false;
            ModelCenter.Instance.GetModel<LoginModel>().EnterWorld(2);
        }
        if (PlayerDatas.Instance.hero is not null) CameraController.Instance.Live()?.SetLookTarget(null);
    }
}
