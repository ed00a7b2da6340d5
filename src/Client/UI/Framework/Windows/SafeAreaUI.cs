using Vexal.UI;

/// <summary>Keeps a window's content away from notches on very wide screens.</summary>
public class SafeAreaUI : Component
{
    public enum SimDevice { None, IphoneX }

    public const int SafeWidth = 75;
    Extent LastRect;

    public UIRect Panel => Owner.GetOrAdd<UIRect>();
    public static SimDevice Sim { get => (SimDevice)LocalSave.GetInt("SimDevice"); set => LocalSave.SetInt("SimDevice", (int)value); }

    protected override void OnCreated() => Refresh();
    protected override void OnStep() => Refresh();

    public void Refresh() { if (LastRect != Panel.Inner) ApplySafeArea(); }

    /// <summary>Applies the margins only if the screen is at least twice as wide as high.</summary>
    public void ApplySafeArea()
    {
        int width = ScreenSpace.Width, height = ScreenSpace.Height;
        bool portrait = height > width, isLong = (portrait ? height / width : width / height) >= 2;
        var margin = !isLong ? Vector2.Zero : portrait ? new(0, SafeWidth) : new Vector2(SafeWidth, 0);
        Panel.Stretch(margin.X, margin.Y, margin.X, margin.Y);
        LastRect = Panel.Inner;
    }

    [PublicApi] public Extent GetSafeArea() => ScreenSpace.SafeArea;

    public void ApplySafeArea(Extent safeArea)
    {
        DebugEx.LogFormat("ApplySafeArea：{0} ; rect:{1}", safeArea, Panel.Inner);
        Panel.Stretch(safeArea.X, 0, ScreenSpace.Width - safeArea.Right, 0);
        LastRect = Panel.Inner;
    }
}

/// <summary>Disables a canvas while a window covers it, to save drawing. Also owns the canvas's copy of the material for greyed-out images.</summary>
public class CanvasAddition : Component
{
    public enum CullingFullScreenType { Base, Normal, Modal, Tip, System, Loading, None, Any }

    CullingFullScreenType m_Culling = CullingFullScreenType.None;
    Material? m_SpriteGrayMaterial;

    public Canvas? canvas => Owner.Get<Canvas>();
    public Material? spriteGrayMaterial =>
        m_SpriteGrayMaterial.IfAlive() ?? (m_SpriteGrayMaterial = MaterialUtility.GetInstantiatedSpriteGrayMaterial());

    protected override void OnCreated()
    {
        WindowCenter.Instance.windowAfterOpenEvent += OnWindowOpen;
        WindowCenter.Instance.windowAfterCloseEvent += OnWindowClose;
    }

    protected override void OnDestroyed()
    {
        if (!WindowCenter.IsValid()) return;
        WindowCenter.Instance.windowAfterOpenEvent -= OnWindowOpen;
        WindowCenter.Instance.windowAfterCloseEvent -= OnWindowClose;
    }

    protected override void OnFirstFrame()
    {
        if (Owner.Get<CanvasScaling>() is { } fit)
            fit.Match = (float)ScreenSpace.Width / ScreenSpace.Height - fit.Reference.X / fit.Reference.Y > 0.0001f ? 1 : 0;
    }

    void OnWindowOpen(Window window) => UpdateVisibility();
    void OnWindowClose(Window window) => UpdateVisibility();

    void UpdateVisibility()
    {
        bool hidden = m_Culling switch
        {
            CullingFullScreenType.None => false,
            CullingFullScreenType.Any => WindowCenter.Instance.ExistAnyFullScreenOrMaskWin(),
            _ => WindowCenter.Instance.ExistAnyFullScreenOrMaskWinLEqual((WindowType)m_Culling),
        };
        Owner.SetLayer(hidden ? LayerUtility.DevisableUI : LayerUtility.UILayer, false);
    }
}
