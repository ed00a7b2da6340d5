namespace Vexal.UI;

/// <summary>
/// Part of the interface that follows a point in the world, such as a name or a health bar. <see cref="Overheads"/> fades it out when it is far
/// away, is covered by a window, or would cover a more important one.
/// </summary>
[StepOrder(StepOrderAttribute.AfterCamera)]
public abstract partial class HUDBehaviour : Component
{
    const float MinMove = 0.0001f;

    FacingCamera? m_FacingCamera;
    Transform? m_Target;
    /// <summary>True if it is drawn on a canvas of the interface, false if it is an object in the world.</summary>
    bool m_IsLocal = true;
    Camera? m_Camera;
    Vector2 prePosition = new(-10000, 0);

    public FacingCamera? facingCamera => m_FacingCamera.IfAlive();
    /// <summary>The point to follow. If it is destroyed, this part stays where it was.</summary>
    public Transform? target { get => m_Target is { Owner.IsDestroyed: false } ? m_Target : null; set => m_Target = value; }
    public Vector3 offset { get; set; }
    public bool isLocal => m_IsLocal;

    /// <summary>The camera through which the player sees the point.</summary>
    public Camera? camera
    {
        get => m_Camera.IfAlive();
        set
        {
            m_Camera = value;
            if (value is not null && facingCamera is { } facing) facing.camera = value;
        }
    }

    protected override void OnEnabled()
    {
        Overheads.Add(this);
        SyncPosition();
    }

    protected override void OnDisabled() => Overheads.Remove(this);
    protected override void OnLateStep() => SyncPosition();

    /// <param name="force">Updates the position even if it seems unchanged.</param>
    public void SyncPosition(bool force = false)
    {
        if (target is not { } point || camera is not { } eye) return;
        var place = point.Position + offset;
        if (isLocal) place = CameraUtility.ConvertToUIPosition(eye, place);
        if (!force && Vector3.DistanceSquared(new(prePosition, 0), place) <= MinMove * MinMove) return;
        (At.Position, prePosition) = (place, new(place.X, place.Y));
        if (isLocal) At.LocalPosition = At.LocalPosition with { Z = 0 };
    }

    /// <summary>Creates a copy of a layout that follows the target, on the canvas that <c>getCanvas</c> returns.</summary>
    private protected static T? CreateAbove<T>(string layout, Transform target, float offsetY, Camera? camera, Func<UIRoot, UIRect?> getCanvas)
        where T : HUDBehaviour
    {
        if (WindowCenter.Instance.uiRoot.IfAlive() is not { } root || getCanvas(root) is not { } parent) return null;
        if (GameObjectPoolManager.Instance.RequestGameObject(UILoader.LoadPrefab(layout)) is not { } instance || instance.Get<T>() is not { } part)
            return null;
        (part.camera, part.target, part.offset) = (camera, target, new(0, offsetY, 0));
        instance.At.SetParent(parent.At, false);
        (instance.At.LocalRotation, instance.At.Scale) = (Quaternion.Identity, Vector3.One);
        instance.Active = true;
        part.SyncPosition(true);
        return part;
    }

    internal static void ReturnToPool(HUDBehaviour? part, string layout)
    {
        if (part.IfAlive() is not { } usedPart) return;
        usedPart.target = null;
        usedPart.Owner.Active = false;
        GameObjectPoolManager.Instance.ReleaseGameObject(UILoader.LoadPrefab(layout), usedPart.Owner);
    }
}

/// <summary>Keeps an object turned like the camera, so that the player always sees its front.</summary>
[StepOrder(StepOrderAttribute.AfterCamera)]
public class FacingCamera : Component
{
    Camera? m_Camera;
    public Camera? camera { get => m_Camera.IfAlive(); set => m_Camera = value; }

    protected override void OnLateStep() { if (camera is { } eye) At.Rotation = eye.At.Rotation; }
}
