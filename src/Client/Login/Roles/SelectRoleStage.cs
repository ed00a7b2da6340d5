using Vexal.UI;

/// <summary>Scene of the role selection, which shows the account's hero before he enters the game.</summary>
public partial class SelectRoleStage : RoleStage
{
    public override void OnStageLoadFinish()
    {
        base.OnStageLoadFinish();
        WindowCenter.Instance.Open<SelectRoleWin>();
        FadeOutBackground();
    }

    public override void UnInitialize()
    {
        base.UnInitialize();
        WindowCenter.Instance.Close<SelectRoleWin>();
    }
}
