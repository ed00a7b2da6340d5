using Vexal.UI;

/// <summary>The stage of all normal maps: it updates everything that lives on the map.</summary>
public partial class DungeonStage : Stage
{
    /// <summary>Updated in each frame, in this order. If one fails, the others still run.</summary>
    static readonly (string Name, Action Act)[] updateSteps =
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

    /// <summary>Run when the map ends. Steps that need actors come before the actors are removed.</summary>
    static readonly (string Name, Action Act)[] cleanupSteps =
    [
        (nameof(AdventureStage), static () => { if (AdventureStage.IsInAdventureStage) AdventureStage.Exit(); }),
        (nameof(FakePlayerManager), StopFakePlayers),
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
        if (CameraController.Instance.IfAlive() is { CameraObject: { IsDestroyed: false } eye } camera)
        {
            camera.Apply();
            eye.Enabled = true;
        }
        SelectionManager.Initiailze();
        if (MapResourcesConfig.GetConfig(MapUtility.GetDataMapId(), MapUtility.GetLineId()) is { } resources)
        {
            SoundPlayer.Instance.UnLoadMusic(resources.Music);
            SoundPlayer.Instance.PlayBackGroundMusic(resources.Music);
        }
        ChangePictures();
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        RunSteps(updateSteps);
    }

    static void RunSteps((string Name, Action Act)[] steps)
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

    /// <summary>
    /// Fake players start again when the next map is complete. Until then there are no NPCs near whom they could appear, and one would stand at
    /// the map's origin or over the login screen.
    /// </summary>
    static void StopFakePlayers()
    {
        FakePlayerManager.Instance.Start = false;
        FakePlayerManager.Instance.UnInit();
    }

    /// <summary>Called before another map is loaded. Everything on this map must stop.</summary>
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
        if (CameraController.Instance.IfAlive() is { } camera)
        {
            camera.StopZoom();
            camera.StopShake();
        }
        RunSteps(cleanupSteps);
        if (CameraController.Instance.IfAlive()?.CameraObject.IfAlive() is { } eye) eye.Enabled = false;
    }
}
