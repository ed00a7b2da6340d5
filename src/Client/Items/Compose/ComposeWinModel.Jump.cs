namespace Vexal.UI;

// From a thing to the recipe that takes it.
public partial class ComposeWinModel
{
    const int FirstJump = 16, Headings = 5;

    /// <summary>The kind and the group under which the window opens.</summary>
    public int jumpSecondType { get; private set; }
    public int jumpThirdType { get; private set; }

    ItemCompoundConfig? RecipeOf(int itemId) => ItemConfig.Get(itemId)?.JumpComposeCondi is [var first, var second, var third, ..]
        && TryGetThirdTypeData(first, second, third, out var recipe) ? recipe : null;

    /// <summary>Whether the hero may make something of it. Says nothing.</summary>
    public bool CanCompose(int itemId) => RecipeOf(itemId) is { } recipe && PlayerDatas.Instance.baseData.LV >= recipe.levelNeed;

    /// <summary>The same for a player who wants to: he reads what he lacks, else the window will open at the recipe.</summary>
    public bool CheckComposeItemById(int itemId, out int jumpId)
    {
        jumpId = 0;
        if (RecipeOf(itemId) is not { } recipe) return false;
        if (!CanCompose(itemId))
        {
            SysNotifyMgr.Instance.ShowTip("TicketComposeUnlock", recipe.levelNeed, recipe.secondTypeName);
            return false;
        }
        if (recipe.firstType is >= 1 and <= Headings) jumpId = recipe.firstType + FirstJump;
        (jumpSecondType, jumpThirdType) = (recipe.secondType, recipe.thirdType);
        return true;
    }
}
