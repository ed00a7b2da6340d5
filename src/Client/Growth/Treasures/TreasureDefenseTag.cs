using Vexal.UI;

/// <summary>Compares the hero's defence with the one that the next boss of a demon treasure requires.</summary>
[RichEvent(RichTextEventEnum.MyDefense)]
sealed class TreasureDefenseTag : RequirementTag
{
    public override string GetDisplay(IReadOnlyDictionary<string, string> values)
    {
        if (!Numbers.TryRead(values.GetValueOrDefault("mydefense"), out int treasure)) return Compare(0, 0, null, values);
        int required = TreasureModel.Instance.TryGetTreasureDungeon(treasure, out var dungeon) ? dungeon.Get(dungeon.currentLevel + 1).defense : 0;
        return Compare(PlayerDatas.Instance.extersion.DEF, required, null, values);
    }
}
