namespace Vexal.UI;

/// <summary>A piece of the interface that floats over a point of the world and goes where it goes.</summary>
[StepOrder(StepOrderAttribute.AfterCamera)]
public abstract partial class HUDBehaviour : Component
{
    Placement? m_Target;

    /// <summary>The point; when it goes, the piece stays where it was.</summary>
    public Placement? target { get => m_Target is { Owner.Gone: false } ? m_Target : null; set => m_Target = value; }
    public Vector3 offset { get; set; }
    /// <summary>Through whose eyes the point is seen.</summary>
    public Viewer? camera { get; set; }

    protected override void OnEnabled() => SyncPosition();
    protected override void OnLateStep() => SyncPosition();

    public void SyncPosition()
    {
        if (target is { } point && camera.Live() is { } eye) At.Position = CameraUtility.ConvertToUIPosition(eye, point.Position + offset);
    }

    /// <summary>A copy of the layout of that name, over the point and on that sheet of the interface.</summary>
    private protected static T? Float<T>(string layout, Placement target, float offsetY, Viewer? camera, Func<UIRoot, Box?> sheet)
        where T : HUDBehaviour
    {
        if (WindowCenter.Instance.uiRoot.Live() is not { } root || sheet(root) is not { } parent) return null;
        if (GameObjectPoolManager.Instance.RequestGameObject(UILoader.LoadPrefab(layout)) is not { } made || made.Get<T>() is not { } piece)
            return null;
        (piece.target, piece.camera, piece.offset) = (target, camera, new(0, offsetY, 0));
        made.At.SetParent(parent.At, false);
        made.Active = true;
        piece.SyncPosition();
        return piece;
    }

    internal static void Sink(HUDBehaviour? piece, string layout)
    {
        if (piece.Live() is not { } back) return;
        back.target = null;
        back.Owner.Active = false;
        GameObjectPoolManager.Instance.ReleaseGameObject(UILoader.LoadPrefab(layout), back.Owner);
    }
}
