using Vexal.UI;

/// <summary>Names, life bars and numbers over the heads of actors.</summary>
public static partial class HUDCenter
{
    public static HUDRoot? hudRoot { get; private set; }

    public static HUDRoot CreateHUDRoot()
    {
        if (hudRoot.Live() is { } made) return made;
        var home = new TreeObject(nameof(HUDRoot));
        home.Keep();
        return hudRoot = home.Add<HUDRoot>();
    }
}

/// <summary>Puts all that floats over heads in order, after everything has found its place.</summary>
[StepOrder(StepOrderAttribute.AfterCamera + 1)]
public partial class HUDRoot : Component
{
    /// <summary>Seconds between two numbers over the hero, or nobody could read them.</summary>
    const float popupInterval = 0.1f;

    float nextPopupAbleTime;

    static UIRoot? Root => WindowCenter.Instance.uiRoot.Live();
    /// <summary>The sheets of the interface on which they lie.</summary>
    public Box? lifeBarCanvas => Root?.lifeBarCanvas;
    public Box? headUpNameCanvas => Root?.nameCanvas;
    public Box? dropItemCanvas => Root?.nameCanvas;
    /// <summary>Through whose eyes the places over the heads are found.</summary>
    public Viewer? camera { get; private set; }
    public void SetCamera(Viewer? camera) => this.camera = camera;

    protected override void OnLateStep()
    {
        Overheads.Arrange();
        if (Clocks.Game <= nextPopupAbleTime || !PopUpNum.popupInfoQueue.TryDequeue(out var next)) return;
        PopUpNum.Popup(next);
        nextPopupAbleTime = Clocks.Game + popupInterval;
    }
}
