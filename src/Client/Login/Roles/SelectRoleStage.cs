using Vexal.UI;

/// <summary>The hero of the account waits to be sent into the world.</summary>
public partial class SelectRoleStage : RoleStage
{
    public override void OnStageLoadFinish()
    {
        base.OnStageLoadFinish();
        WindowCenter.Instance.Open<SelectRoleWin>();
        RaiseCurtain();
    }

    public override void UnInitialize()
    {
        base.UnInitialize();
        WindowCenter.Instance.Close<SelectRoleWin>();
    }
}
