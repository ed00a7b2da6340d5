using Vexal.UI;

/// <summary>
/// Scene at the guild feast in which another member transmits experience to the hero. It shows both on a small stage. The normal camera and
/// interface are hidden until the scene ends or is interrupted.
/// </summary>
public class FairyFeastTransmitShow : Component
{
    /// <summary>The model of one of the two players, with his equipment.</summary>
    public class FairyTransmitModel
    {
        TreeObject? clothesModel;

        /// <summary>Position of the name above the model.</summary>
        public Transform? MP_Name => clothesModel.IfAlive() is { } body ? (body.FindDeep("A_Name") ?? body).At : null;

        internal void Show(int job, Outfit outfit, Transform showPoint)
        {
            clothesModel = PlayerFigure.Create(job, outfit, showPoint, "AnimatorController_");
            clothesModel?.SetLayer(LayerUtility.BossShow, true);
        }

        internal void SitDown() => PlayAction(SitAction);
        internal void Transmit() => PlayAction(TransmitAction);
        void PlayAction(int action)
        {
            if (clothesModel.IfAlive()?.FindBelow<AnimationStateMachine>(true) is { } machine) machine[GAStaticDefine.Param_Action] = action;
        }
        internal void Dispose() => clothesModel.IfAlive()?.Destroy();
    }

    const int StageEffectId = 3075, SitAction = 100, TransmitAction = 150;
    const string PartnerPath = "Ca/Animaiotn/gua1", HeroPath = "Ca/Animaiotn/gua2";
    static readonly Vector3 hiddenPosition = new(0, 4000, 5000);

    static FairyFeastTransmitShow? instance;

    SFXController? m_Effect;
    float timer;
    int stage;

    /// <summary>Created once and reused. Between two scenes it is kept far away from the map.</summary>
    public static FairyFeastTransmitShow Instance
    {
        get
        {
            if (instance.IfAlive() is { } known) return known;
            var root = new TreeObject(nameof(FairyFeastTransmitShow));
            root.At.Position = hiddenPosition;
            root.KeepBetweenScenes();
            return instance = root.Add<FairyFeastTransmitShow>();
        }
    }

    public bool IsOpen { get; private set; }
    public Camera? showCamera { get; private set; }
    public FairyTransmitModel? hero { get; private set; }
    public FairyTransmitModel? player { get; private set; }
    public float progress => timer / Model.transmitExpSeconds;

    public event Action<ulong>? popUpExpEvent;
    public event Action? onComplete;

    static FairyFeastModel Model => FairyFeastModel.Instance;
    static WindowCenter Windows => WindowCenter.Instance;

    public void Open()
    {
        if (IsOpen) return;
        (IsOpen, timer, stage) = (true, 0, 0);
        try { SetUpScene(); }
        catch (Exception failure)
        {
            Stop();
            LogBook.Exception(failure, "FairyFeastTransmitShow.Open");
        }
    }

    void SetUpScene()
    {
        At.Position = Vector3.Zero;
        m_Effect = SFXPlayUtility.Instance.Play(StageEffectId, At, 1)
            ?? throw new InvalidOperationException("Effect 3075, the stage of this scene, is missing");
        m_Effect.duration = 0;
        m_Effect.At.SetParent(At, false);
        m_Effect.At.LocalPosition = Vector3.Zero;
        m_Effect.Owner.SetLayer(LayerUtility.BossShow, true);
        showCamera = m_Effect.Owner.FindBelow<Camera>(true);
        WindowJumpMgr.Instance.ClearJumpData();
        Windows.CloseAll(WindowCenter.CloseAllIgnoreType.BaseAndCustom);
        Windows.Open<MainInterfaceWin>();
        Windows.uiRoot.ShowAll(false);
        DisplayPlayer(m_Effect.Owner);
        Windows.Open<FairyFeastTransmitShowWin>(true);
        if (showCamera is { } camera) (camera.Enabled, camera.Owner.Active) = (true, true);
        SetMainCameraActive(false);
        StageLoad.Instance.onStartStageLoadingEvent -= OnStageLoading;
        StageLoad.Instance.onStartStageLoadingEvent += OnStageLoading;
    }

    void OnStageLoading(int map) => Stop();
    static void SetMainCameraActive(bool shown)
    {
        if (CameraController.Instance.IfAlive()?.CameraObject is { IsDestroyed: false } camera) camera.Owner.Active = shown;
    }

    void DisplayPlayer(TreeObject sceneObject)
    {
        var appearance = EquipModel.Instance.GetAppearance();
        hero = new();
        hero.Show(PlayerDatas.Instance.baseData.Job, new(Outfit.GetVisibleItem(appearance.fashionClothes, appearance.clothes), 0,
            Outfit.GetVisibleItem(appearance.fashionSecondary, appearance.secondary), (uint)appearance.wings), sceneObject.Find(HeroPath)!.At);
        hero.SitDown();
        if (PartnerData is not { } partner) return;
        player = new();
        player.Show(partner.rolePropData.Job,
            new(Outfit.GetVisibleItem(partner.GetItemId(RoleEquipType.FashionClothes), partner.GetItemId(RoleEquipType.Clothes)), 0,
            Outfit.GetVisibleItem(partner.GetItemId(RoleEquipType.FashionWeapon2), partner.GetItemId(RoleEquipType.Weapon2)),
                (uint)partner.GetItemId(RoleEquipType.Wing)), sceneObject.Find(PartnerPath)!.At);
        player.Transmit();
    }

    internal static RoleParticularModel.ViewPlayerData? PartnerData =>
        RoleParticularModel.Instance.GetViewPlayerData((int)Model.transmitPlayer);

    protected override void OnStep()
    {
        if (!IsOpen) return;
        timer += Clocks.Step;
        if (timer >= Model.transmitCostSeconds) { Stop(); return; }
        if (timer < Model.transmitExpSeconds * stage / (Model.expFlyStage + 1)) return;
        if (stage > 0 && stage <= Model.expFlyStage) PopUp();
        stage++;
    }

    void PopUp()
    {
        ulong amount = Model.totalExp / (ulong)Model.expFlyStage / (ulong)Math.Max(1, Model.expFlyCount);
        for (int i = 0; i < Model.expFlyCount; i++) Signals.RaiseEach(popUpExpEvent, amount);
    }

    public void Stop()
    {
        IsOpen = false;
        Model.TransmitComplete();
        Windows.uiRoot.IfAlive()?.ShowAll(true);
        Windows.Close<FairyFeastTransmitShowWin>();
        SetMainCameraActive(true);
        StageLoad.Instance.onStartStageLoadingEvent -= OnStageLoading;
        At.LocalPosition = hiddenPosition;
        if (showCamera.IfAlive() is { } camera) camera.Enabled = false;
        foreach (var model in (FairyTransmitModel?[])[hero, player]) model?.Dispose();
        (hero, player) = (null, null);
        if (m_Effect.IfAlive() is { } effect) SFXPlayUtility.Instance.Release(effect);
        (m_Effect, showCamera) = (null, null);
        Signals.RaiseEach(onComplete);
    }
}
