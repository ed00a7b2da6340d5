using Vexal.UI;

/// <summary>The hero is in the world, on whatever map, among all who live there.</summary>
public partial class DungeonStage : Stage
{
    static PlayerDatas Data => PlayerDatas.Instance;

    public override void Initialize()
    {
        base.Initialize();
        Owner.GetOrAdd<UserInputHandler>();
        if (CameraController.Instance.Live() is { CameraObject: { Gone: false } eye } camera)
        {
            camera.Apply();
            eye.Enabled = true;
        }
        SoundPlayer.Instance.PlayBackGroundMusic(MapResourcesConfig.GetConfig(MapUtility.GetDataMapId(), MapUtility.GetLineId())?.Music ?? 0);
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        if (Data.hero is { } hero) HeroWalk.Step(hero);
        GAMgr.Instance.DoUpdate();
        DropItemManager.Update();
    }

    public override void UnInitialize()
    {
        base.UnInitialize();
        if (CameraController.Instance.Live()?.CameraObject.Live() is { } eye) eye.Enabled = false;
    }

    public override void OnStageLoadFinish()
    {
        base.OnStageLoadFinish();
        WindowCenter.Instance.Open<MainInterfaceWin>();
        // The load has closed it, and a hero may arrive more dead than alive.
        WindowCenter.Instance.Open<NearDeathWin>();
        // A hero's very first moment in the world.
        int player = (int)Data.PlayerId;
        if (Data.baseData.LV == 1 && !CreateRolePostProcessor.HasPlayMovie(player))
            CreateRolePostProcessor.Begin(() => CreateRolePostProcessor.RecordPlayMovie(player));
    }
}
