using Vexal.UI;

/// <summary>Moves the camera between the two heroes that can be created, and shows the selected one.</summary>
public class CreateRoleProcessor
{
    /// <summary>One half of the scene: the scenery around a hero, and the steps that switch to him.</summary>
    sealed class Side(int job, string setName)
    {
        TreeObject? set;

        internal readonly CreateRoleTimeLine TimeLine = new();
        internal readonly CreateRoleBehaviour Behaviour = new();
        internal RoleShowParams Show => CreateRoleScriptableObject.GetJobParams(job);

        /// <summary>The scenery is searched by name only once, because inactive objects can't be found later. A scene can lack it.</summary>
        internal void SetSceneryVisible(bool shown) { if ((set = set.IfAlive() ?? TreeRoots.Find(setName)) is { } found) found.Active = shown; }
    }

    readonly Side warrior = new(1, "Cj_1"), magic = new(2, "Cj_2");
    AnimationStateMachine? cameraAnimator;
    Camera? createRoleCamera;

    public void LoadNecessaryResources()
    {
        if (cameraAnimator.IfAlive() is not null && createRoleCamera.IfAlive() is not null) return;
        if (SceneLoader.LoadCreateRole(CreateRoleScriptableObject.GetCameraParams().prefabName)?.Copy() is not { } rig) return;
        cameraAnimator = rig.Get<AnimationStateMachine>();
        createRoleCamera = rig.FindBelow<Camera>(inactiveToo: true);
        if (createRoleCamera is not null) createRoleCamera.Enabled = false;
    }

    public void SwitchToWarrior(bool immediately)
    {
        var camera = CreateRoleScriptableObject.GetCameraParams();
        Switch(magic, warrior, camera.magicToWarrior, camera.magicToWarriorTime, immediately);
    }

    public void SwitchToMagic(bool immediately)
    {
        var camera = CreateRoleScriptableObject.GetCameraParams();
        Switch(warrior, magic, camera.warriorToMagic, camera.warriorToMagicTime, immediately);
    }

    void Switch(Side from, Side to, string flight, float flightTime, bool immediately)
    {
        to.SetSceneryVisible(true);
        from.TimeLine.ClearNode();
        to.TimeLine.ClearNode();
        from.Behaviour.SetActive(false);
        to.Behaviour.SetActive(false);
        to.TimeLine.AddNone(0, () =>
        {
            WindowCenter.Instance.Close<CreateRoleWin>();
            if (createRoleCamera.IfAlive() is { } camera) camera.Enabled = true;
            cameraAnimator.IfAlive()?.Play(flight, immediately ? 1 : 0);
            from.Behaviour.ReleaseEffects();
            to.Behaviour.ReleaseEffects();
        });
        to.TimeLine.AddNone(immediately ? 0 : flightTime, () =>
        {
            from.SetSceneryVisible(false);
            to.Behaviour.SetActive(true);
            to.Behaviour.Show(to.Show);
        });
    }

    public void Dispose()
    {
        foreach (var side in (Side[])[warrior, magic])
        {
            side.Behaviour.Dispose();
            side.TimeLine.Dispose();
        }
        (cameraAnimator, createRoleCamera) = (null, null);
    }
}
