using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

/// <summary>Making things of other things.</summary>
[StandIn("Items/Compose")]
public partial class ComposeWinModel : Model
{
    /// <summary>The first recipe under a heading, a kind and a group.</summary>
    public bool TryGetThirdTypeData(int firstType, int secondType, int thirdType, out ItemCompoundConfig? itemCompound)
    {
        itemCompound = ItemCompoundConfig.GetValues().Find(row =>
            row.firstType == firstType && row.secondType == secondType && row.thirdType == thirdType);
        return itemCompound is not null;
    }

    /// <summary>The next look at the window shows that kind.</summary>
    [StandIn("Items/Compose")] public void SetJumpToModel(int firstType, int secondType, int thirdType) { }

    /// <summary>The recipe for a thing.</summary>
    public bool TryGetItemCompoundByMakeId(int itemId, [NotNullWhen(true)] out ItemCompoundConfig? recipe) =>
        (recipe = ItemCompoundConfig.GetValues().Find(row => row.makeID.Contains(itemId))) is not null;

    /// <summary>What a recipe for tickets makes; 0 for none.</summary>
    public int GetTicketId(int firstType, int secondType, int thirdType) =>
        TryGetThirdTypeData(firstType, secondType, thirdType, out var recipe) && recipe!.makeID is [var ticket, ..] ? ticket : 0;

    /// <summary>Whether the hero holds what such tickets are always made of.</summary>
    public bool IsComposeTicketByType(int secondType) => false;
}
