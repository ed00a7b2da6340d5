/// <summary>Figures for windows. Each is built once and lent again; whoever borrows one puts it where he wants it.</summary>
public static class UI3DModelFactory
{
    static readonly Dictionary<int, TreeObject> treasures = [];

    [Spare] public static TreeObject? LoadUITreasure(int treasureId)
    {
        if (treasures.GetValueOrDefault(treasureId).Live() is { } known) return known;
        if (TreasureConfig.Get(treasureId) is not { } row || ModelAsset.Find(row.Model)?.Build() is not { } made) return null;
        return treasures[treasureId] = made;
    }
}
