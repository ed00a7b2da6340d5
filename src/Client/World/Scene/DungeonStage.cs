using Vexal.UI;

/// <summary>The hero is in the world, on whatever map, among all who live there.</summary>
public partial class DungeonStage : Stage
{
    /// <summary>Whoever lives on a map takes his turn, in this order. One who fails does not hold up the rest.</summary>
    static readonly (string Name, Action Act)[] turns =
    [
        (nameof(StatusMgr), static () => StatusMgr.Instance.DoUpdate()),
        (nameof(ClientSceneManager), static () => ClientSceneManager.Instance.Update()),
        (nameof(GAMgr), static () => GAMgr.Instance.DoUpdate()),
        (nameof(FlyObjectManager), static () => FlyObjectManager.Instance.Update()),
        (nameof(DropItemManager), DropItemManager.Update),
        (nameof(ClientDropItemUtility), ClientDropItemUtility.Update),
        (nameof(ClientCollectUtility), ClientCollectUtility.Update),
        (nameof(FakePlayerManager), static () => FakePlayerManager.Instance.Update()),
    ];

    /// <summary>When the map ends. Whoever needs actors to go goes before them.</summary>
    static readonly (string Name, Action Act)[] endings =
    [
        (nameof(AdventureStage), static () => { if (AdventureStage.IsInAdventureStage) AdventureStage.Exit(); }),
        (nameof(FakePlayerManager), static () => FakePlayerManager.Instance.UnInit()),
        (nameof(PersonalEnemy), PersonalEnemy.ReleaseAll),
        (nameof(ClientSceneManager), static () => ClientSceneManager.Instance.UnInit()),
        (nameof(ClientCollectUtility), ClientCollectUtility.UnInit),
        (nameof(GAMgr), static () => GAMgr.Instance.UnInit()),
        (nameof(DropItemManager), DropItemManager.ReleaseAll),
        (nameof(ClientDropItemUtility), ClientDropItemUtility.ReleaseAll),
        (nameof(FakeDungeonUtility), static () => FakeDungeonUtility.Instance.Reset()),
    ];

    static PlayerDatas Data => PlayerDatas.Instance;
    static WindowCenter Windows => WindowCenter.Instance;

    public override void Initialize()
    {
        base.Initialize();
        CurrentMapType = (MapType)(MapConfig.Get(Data.baseData.MapID)?.MapFBType ?? 0);
        ClearPlaces();
        Owner.GetOrAdd<UserInputHandler>();
        if (CameraController.Instance.Live() is { CameraObject: { Gone: false } eye } camera)
        {
            camera.Apply();
            eye.Enabled = true;
        }
        SelectionManager.Initiailze();
        if (MapResourcesConfig.GetConfig(MapUtility.GetDataMapId(), MapUtility.GetLineId()) is { } look)
        {
            SoundPlayer.Instance.UnLoadMusic(look.Music);
            SoundPlayer.Instance.PlayBackGroundMusic(look.Music);
        }
        ChangePictures();
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        Take(turns);
    }

    static void Take((string Name, Action Act)[] steps)
    {
        foreach (var (name, act) in steps)
            try { act(); }
            catch (Exception failure) { LogBook.Exception(failure, $"{nameof(DungeonStage)}: {name}"); }
    }

    public override void OnLateUpdate()
    {
        base.OnLateUpdate();
        GAMgr.Instance.DoLateUpdate();
    }

    public override void OnFixedUpdate()
    {
        base.OnFixedUpdate();
        GAMgr.Instance.DoFixedUpdate();
    }

    /// <summary>Another map is about to take the place of this one: nobody who lives here may go on.</summary>
    public override void UnInitialize()
    {
        base.UnInitialize();
        StopRoutines();
        ClearPlaces();
        if (Data.hero is { } hero)
        {
            hero.LockTarget = hero.SelectTarget = null;
            hero.currentBossArea = null;
        }
        if (CameraController.Instance.Live() is { } camera)
        {
            camera.StopZoom();
            camera.StopShake();
        }
        Take(endings);
        if (CameraController.Instance.Live()?.CameraObject.Live() is { } eye) eye.Enabled = false;
    }
}
