namespace Vexal.UI;

/// <summary>Wings grow by refining.</summary>
[StandIn("Growth/Wings")]
public partial class StrengthenModel : Model
{
    /// <summary>The thing would refine the wings that the hero wears.</summary>
    public bool IsHint(int itemId) => false;
}
