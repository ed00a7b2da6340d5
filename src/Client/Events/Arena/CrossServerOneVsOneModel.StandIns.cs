namespace Vexal.UI;

/// <summary>The hero's way to duels on the cross-server.</summary>
[StandIn("duels on the cross-server")]
public partial class CrossServerOneVsOneModel : Model
{
    /// <summary>Whether he may buy another duel today; if not, the player reads why.</summary>
    public bool TryGetBuyMatchTimes(string key) => true;
}
