namespace Vexal.UI;

/// <summary>What makes the hero stronger beside his levels.</summary>
public partial class RolePromoteModel : Model
{
    /// <summary>The levels of all his mounts together.</summary>
    [StandIn("Growth/Promotion")] public int GetMountTotallv() => 0;
}
