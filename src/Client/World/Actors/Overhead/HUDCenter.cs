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

/// <summary>The sheets on which they are drawn.</summary>
public partial class HUDRoot : Component
{
    /// <summary>Seconds between two numbers over the hero, or nobody could read them.</summary>
    const float popupInterval = 0.1f;

    Viewer? camera;
    float nextPopupAbleTime;

    /// <summary>Through whose eyes the places over the heads are found.</summary>
    public void SetCamera(Viewer? camera) => this.camera = camera;

    protected override void OnLateStep()
    {
        if (Clocks.Game <= nextPopupAbleTime || !PopUpNum.popupInfoQueue.TryDequeue(out var next)) return;
        PopUpNum.Popup(next);
        nextPopupAbleTime = Clocks.Game + popupInterval;
    }
}
