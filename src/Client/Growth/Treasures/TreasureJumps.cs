using Vexal.UI;

/// <summary>Opens the treasure selection with the main story's or the fairy treasures.</summary>
[Jumps(JumpUIType.TreasureFunc1, JumpUIType.Type1TreasureFunc1, JumpUIType.TreasureFunc3, JumpUIType.Type1TreasureFunc3)]
sealed class TreasureRingJump : JumpRule
{
    public override void Prepare(Jump jump)
    {
        var treasures = TreasureModel.Instance;
        bool isStory = jump.Id is JumpUIType.TreasureFunc1 or JumpUIType.Type1TreasureFunc1;
        treasures.currentCategory = isStory ? TreasureCategory.Human : TreasureCategory.Fairy;
        if (!isStory) treasures.treasureGotoId = jump.RequiredArgument;
    }
}

/// <summary>Opens the page of one fairy treasure.</summary>
[Jumps(JumpUIType.XianBaguaIntr, JumpUIType.XyjJs, JumpUIType.BGLJS, JumpUIType.LFZJS, JumpUIType.YLJJS, JumpUIType.SBXZJS, JumpUIType.KLJJS, JumpUIType.TJYJS, JumpUIType.LLBT)]
sealed class FairyTreasureJump : JumpRule
{
    public override void Prepare(Jump jump)
    {
        var treasures = TreasureModel.Instance;
        (treasures.currentCategory, treasures.selectedTreasure) = (TreasureCategory.Fairy, jump.RequiredArgument);
    }
}

/// <summary>
/// Opens the page of one treasure of the main story. If another treasure's unlock animation is pending, the player sees that first.
/// </summary>
[Jumps(JumpUIType.DhszTs, JumpUIType.HyqTs, JumpUIType.GyzTs, JumpUIType.LqhTs, JumpUIType.PlyTs, JumpUIType.XhqTs, JumpUIType.DhzTs, JumpUIType.ZjhlTs,
    JumpUIType.YldTs, JumpUIType.StfTs, JumpUIType.Srsgs)]
sealed class StoryTreasureJump : JumpRule
{
    public override void Prepare(Jump jump)
    {
        var treasures = TreasureModel.Instance;
        treasures.currentCategory = TreasureCategory.Human;
        if (treasures.IsRequireUnlockAnim((int)TreasureCategory.Human) is > 0 and var pendingUnlock)
            (treasures.treasureGotoId, jump.Window, jump.Tab) = (pendingUnlock, "TreasureSelectWin", 0);
        else treasures.selectedTreasure = jump.RequiredArgument;
    }
}
