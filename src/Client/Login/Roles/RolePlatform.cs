/// <summary>The stand of a hero before the game begins. It carries a turnable part, what throws his shadow, and a camera of its own.</summary>
static class RolePlatform
{
    internal const string OwnCamera = "CreateRoleCamera";

    internal static TreeObject? Make(RoleShowParams show)
    {
        if (SceneLoader.LoadCreateRole(show.platformPrefabName)?.Copy() is not { } made) return null;
        (made.Name, made.At.Position, made.At.Rotation) = (show.platformPrefabName, show.platformPosition, Quaternion.Identity);
        if (made.Below<CreateRoleHeroPlatform>(inactiveToo: true) is { } turnable) turnable.At.Scale = show.platformScale;
        return made;
    }
}

/// <summary>The player turns the hero by drawing the platform to one side: a pixel is a degree.</summary>
public class CreateRoleHeroPlatform : Component, ITakesDown, ITakesDrag
{
    Vector2 prevScreenPosition;
    float allowDragTime;

    /// <summary>Nobody disturbs the hero's entrance.</summary>
    public void ForbidSeconds(float seconds) => allowDragTime = Clocks.Game + seconds;

    public void OnDown(PointerEvent at) { if (Clocks.Game >= allowDragTime) prevScreenPosition = at.Position; }

    public void OnDrag(PointerEvent at)
    {
        if (Clocks.Game < allowDragTime) return;
        At.LocalAngles += new Vector3(0, prevScreenPosition.X - at.Position.X, 0);
        prevScreenPosition = at.Position;
    }
}
