namespace Vexal.UI;

/// <summary>The windows of the guild.</summary>
[StandIn("the guild's windows")]
public partial class FairyModel : Model
{
    /// <summary>The card that gives a guild another name.</summary>
    public int changeFairyNameItem => 947;
}
