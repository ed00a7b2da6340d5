/// <summary>Loads the platform on which a hero stands before the game. It has a part that can be turned, a shadow and its own camera.</summary>
static class RolePlatform
{
    internal const string OwnCamera = "CreateRoleCamera";

    internal static TreeObject? Create(RoleShowParams show)
    {
        if (SceneLoader.LoadCreateRole(show.platformPrefabName)?.Copy() is not { } made) return null;
        (made.Name, made.At.Position, made.At.Rotation) = (show.platformPrefabName, show.platformPosition, Quaternion.Identity);
        if (made.FindBelow<CreateRoleHeroPlatform>(inactiveToo: true) is { } turnable) turnable.At.Scale = show.platformScale;
        return made;
    }
}

/// <summary>The player turns the hero by dragging the platform sideways. One pixel is one degree.</summary>
public class CreateRoleHeroPlatform : Component, ITakesDown, ITakesDrag
{
    Vector2 prevScreenPosition;
    float allowDragTime;

    /// <summary>Disables turning during the hero's entrance.</summary>
    public void ForbidSeconds(float seconds) => allowDragTime = Clocks.Game + seconds;

    public void OnDown(PointerEvent at) { if (Clocks.Game >= allowDragTime) prevScreenPosition = at.Position; }

    public void OnDrag(PointerEvent at)
    {
        if (Clocks.Game < allowDragTime) return;
        At.LocalAngles += new Vector3(0, prevScreenPosition.X - at.Position.X, 0);
        prevScreenPosition = at.Position;
    }
}
