using Vexal.UI;

/// <summary>Stage for creating a hero. The player can switch between two heroes.</summary>
public partial class CreateRoleStage : RoleStage
{
    public override void Initialize()
    {
        if (CameraController.Instance.IfAlive()?.CameraObject.IfAlive() is { } follower) follower.Enabled = false;
        base.Initialize();
    }

    public override void OnStageLoadFinish()
    {
        base.OnStageLoadFinish();
        var roles = CreateRoleManager.Instance;
        roles.RandomJob();
        roles.View(roles.selectedJob.Fetch(), immediately: true);
        FadeOutBackground();
    }

    public override void UnInitialize()
    {
        base.UnInitialize();
        CreateRoleManager.Instance.Dispose();
        WindowCenter.Instance.Close<CreateRoleWin>();
    }
}
