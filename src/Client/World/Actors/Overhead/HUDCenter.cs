using Vexal.UI;

/// <summary>Names, health bars and damage numbers above actors.</summary>
public static partial class HUDCenter
{
    public static HUDRoot? hudRoot { get; private set; }

    public static HUDRoot CreateHUDRoot()
    {
        if (hudRoot.IfAlive() is { } existing) return existing;
        var holder = new TreeObject(nameof(HUDRoot));
        holder.KeepBetweenScenes();
        return hudRoot = holder.Add<HUDRoot>();
    }
}

/// <summary>Updates everything above actors, after all positions have been set.</summary>
[StepOrder(StepOrderAttribute.AfterCamera + 1)]
public partial class HUDRoot : Component
{
    /// <summary>Seconds between two numbers above the hero, so that they stay readable.</summary>
    const float popupInterval = 0.1f;

    float nextPopupAbleTime;

    static UIRoot? Root => WindowCenter.Instance.uiRoot.IfAlive();
    /// <summary>The canvases for health bars, names and dropped items.</summary>
    public UIRect? lifeBarCanvas => Root?.lifeBarCanvas;
    public UIRect? headUpNameCanvas => Root?.nameCanvas;
    public UIRect? dropItemCanvas => Root?.nameCanvas;
    /// <summary>The camera through which the player sees the actors.</summary>
    public Camera? camera { get; private set; }
    public void SetCamera(Camera? camera) => this.camera = camera;

    protected override void OnLateStep()
    {
        Overheads.Arrange();
        if (Clocks.Game <= nextPopupAbleTime || !PopUpNum.popupInfoQueue.TryDequeue(out var next)) return;
        PopUpNum.Popup(next);
        nextPopupAbleTime = Clocks.Game + popupInterval;
    }
}
