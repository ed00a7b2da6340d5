namespace Vexal.UI;

/// <summary>Asks which points shall be given back.</summary>
[StandIn("giving back points")]
public partial class WashAttrPointWin : Window
{
    /// <summary>The thing that gives them back.</summary>
    public static ItemModel? itemModel;
}
