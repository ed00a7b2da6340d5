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
    Viewer? camera;

    /// <summary>Through whose eyes the places over the heads are found.</summary>
    public void SetCamera(Viewer? camera) => this.camera = camera;
}
