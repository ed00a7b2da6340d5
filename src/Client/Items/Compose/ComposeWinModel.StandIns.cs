namespace Vexal.UI;

/// <summary>Making things of other things.</summary>
[StandIn("making things of other things")]
public partial class ComposeWinModel : Model
{
    /// <summary>The first recipe under a heading, a kind and a group.</summary>
    public bool TryGetThirdTypeData(int firstType, int secondType, int thirdType, out ItemCompoundConfig? itemCompound)
    {
        itemCompound = ItemCompoundConfig.GetValues().Find(row =>
            row.firstType == firstType && row.secondType == secondType && row.thirdType == thirdType);
        return itemCompound is not null;
    }
}
