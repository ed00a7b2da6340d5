namespace Groundwork;

/// <summary>A figure in the interface: a stage of its own, far below the world, whose camera draws into this picture. There can be several at once.</summary>
public class ModelView : TexturePicture, ITakesDrag
{
    /// <summary>So far apart that no camera sees another's stage.</summary>
    const float Below = -1000, Apart = 400, Sight = 100, DegreesPerUnit = .5f;
    static readonly List<ModelView> views = [];

    /// <summary>The model to begin with; other figures come by <see cref="Show(TreeObject?)"/>.</summary>
    public string Model = "";
    /// <summary>The player turns it by dragging.</summary>
    public bool Turns = true;
    /// <summary>The height of the picture, seen as shares of the figure's.</summary>
    public float Room = 1.1f;

    int place;
    TreeObject? stage, figure;
    Viewer camera = null!;

    /// <summary>What stands on the stage.</summary>
    public TreeObject? Figure => figure.Live();
    public bool TakesDrag => Turns;

    public void Show(string model) => Show(ModelAsset.Find(model)?.Build());

    /// <summary>Puts a figure on the stage, in front of the camera; the one before it is destroyed.</summary>
    public void Show(TreeObject? other)
    {
        if (Figure is { } old && old != other) old.Destroy();
        figure = other;
        if (stage.Live() is not null) Stand();
    }

    void Stand()
    {
        if (Figure is not { } one) return;
        one.At.SetParent(stage!.At, false);
        (one.At.LocalPosition, one.At.LocalAngles) = (default, new(0, 180, 0));
        if (one.Below<ModelRenderer>(true)?.Model?.Mesh is not { } mesh) return;
        float far = mesh.Radius * Room / MathF.Sin(camera.FieldOfView * MathF.PI / 360);
        camera.At.LocalPosition = new(0, mesh.Centre.Y, -far);
    }

    protected internal override void OnCreated()
    {
        while (views.Exists(one => one.place == place)) place++;
        views.Add(this);
        stage = new TreeObject("Stage") { Active = false };
        stage.Keep();
        stage.At.Position = new(place * Apart, Below, 0);
        camera = new TreeObject("Camera", stage.At).Add<Viewer>(one => (one.FieldOfView, one.Far, one.Background) = (20, Sight, Tint.Clear));
        if (Figure is null && Model != "") Show(Model); else Stand();
    }

    protected internal override void OnEnabled() { if (stage.Live() is { } one) one.Active = true; }

    /// <summary>Nobody looks: the stage sleeps, and the picture's memory is free.</summary>
    protected internal override void OnDisabled()
    {
        if (stage.Live() is { } one) one.Active = false;
        Draw(null);
    }

    protected internal override void OnDestroyed()
    {
        base.OnDestroyed();
        views.Remove(this);
        stage.Live()?.Destroy();
    }

    /// <summary>As many points as the picture takes on the screen now.</summary>
    protected internal override void OnLateStep()
    {
        var size = Box.Size * ScreenSpace.ScaleFactor;
        var (width, height) = (Math.Max(1, (int)size.X), Math.Max(1, (int)size.Y));
        if (camera.Target is not { } now || (now.Width, now.Height) != (width, height)) Draw(new ViewTexture(Name, width, height));
    }

    void Draw(ViewTexture? into)
    {
        camera.Target?.Drop();
        Texture = camera.Target = into;
    }

    public virtual void OnDrag(PointerEvent at)
    {
        if (Figure is { } one) one.At.LocalAngles += new Vector3(0, -at.Moved.X / ScreenSpace.ScaleFactor * DegreesPerUnit, 0);
    }
}
