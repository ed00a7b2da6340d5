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
        public Transform? MP_Name => clothesModel.OrNullIfDestroyed() is { } body ? (body.FindDeep("A_Name") ?? body).At : null;

        internal void Show(int job, Outfit outfit, Transform showPoint)
        {
            clothesModel = PlayerFigure.Create(job, outfit, showPoint, "AnimatorController_");
            clothesModel?.SetLayer(LayerUtility.BossShow, true);
        }

        internal void SitDown() => PlayAction(SitAction);
        internal void Transmit() => PlayAction(TransmitAction);
        void PlayAction(int action) { if (clothesModel.OrNullIfDestroyed()?.FindBelow<AnimationStateMachine>(true) is { } machine) machine[GAStaticDefine.Param_Action] = action; }
        internal void Dispose() => clothesModel.OrNullIfDestroyed()?.Destroy();
    }

    const int Effect = 3075, SitAction = 100, TransmitAction = 150;
    const string TeacherPath = "Ca/Animaiotn/gua1", PupilPath = "Ca/Animaiotn/gua2";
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
            if (instance.OrNullIfDestroyed() is { } known) return known;
            var home = new TreeObject(nameof(FairyFeastTransmitShow));
            home.At.Position = hiddenPosition;
            home.KeepBetweenScenes();
            return instance = home.Add<FairyFeastTransmitShow>();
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
        try { Stage(); }
        catch (Exception failure)
        {
            Stop();
            LogBook.Exception(failure, "FairyFeastTransmitShow.Open");
        }
    }

    void Stage()
    {
        At.Position = Vector3.Zero;
        m_Effect = SFXPlayUtility.Instance.Play(Effect, At, 1) ?? throw new InvalidOperationException("Effect 3075, the stage of this scene, is missing");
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
        if (showCamera is { } eye) (eye.Enabled, eye.Owner.Active) = (true, true);
        SetMainCameraActive(false);
        StageLoad.Instance.onStartStageLoadingEvent -= OnStageLoading;
        StageLoad.Instance.onStartStageLoadingEvent += OnStageLoading;
    }

    void OnStageLoading(int map) => Stop();
    static void SetMainCameraActive(bool shown) { if (CameraController.Instance.OrNullIfDestroyed()?.CameraObject is { IsDestroyed: false } eye) eye.Owner.Active = shown; }

    void DisplayPlayer(TreeObject place)
    {
        var looks = EquipModel.Instance.GetAppearance();
        hero = new();
        hero.Show(PlayerDatas.Instance.baseData.Job, new(Outfit.GetVisibleItem(looks.fashionClothes, looks.clothes), 0,
            Outfit.GetVisibleItem(looks.fashionSecondary, looks.secondary), (uint)looks.wings), place.Find(PupilPath)!.At);
        hero.SitDown();
        if (PartnerData is not { } other) return;
        player = new();
        player.Show(other.rolePropData.Job,
            new(Outfit.GetVisibleItem(other.GetItemId(RoleEquipType.FashionClothes), other.GetItemId(RoleEquipType.Clothes)), 0,
            Outfit.GetVisibleItem(other.GetItemId(RoleEquipType.FashionWeapon2), other.GetItemId(RoleEquipType.Weapon2)),
                (uint)other.GetItemId(RoleEquipType.Wing)), place.Find(TeacherPath)!.At);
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
        Windows.uiRoot.OrNullIfDestroyed()?.ShowAll(true);
        Windows.Close<FairyFeastTransmitShowWin>();
        SetMainCameraActive(true);
        StageLoad.Instance.onStartStageLoadingEvent -= OnStageLoading;
        At.LocalPosition = hiddenPosition;
        if (showCamera.OrNullIfDestroyed() is { } eye) eye.Enabled = false;
        foreach (var model in (FairyTransmitModel?[])[hero, player]) model?.Dispose();
        (hero, player) = (null, null);
        if (m_Effect.OrNullIfDestroyed() is { } effect) SFXPlayUtility.Instance.Release(effect);
        (m_Effect, showCamera) = (null, null);
        Signals.RaiseEach(onComplete);
    }
}
