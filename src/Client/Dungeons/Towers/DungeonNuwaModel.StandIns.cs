namespace Vexal.UI;

/// <summary>The climb on whose floors one may begin.</summary>
public partial class DungeonNuwaModel : Model
{
    /// <summary>Counted from 1.</summary>
    [StandIn("the climb with floors to choose")] public int GetChallengeFloor() => 1;
}
