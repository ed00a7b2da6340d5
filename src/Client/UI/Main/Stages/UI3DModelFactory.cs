/// <summary>Loads treasure models for windows. Each is created once and reused; the caller sets its position.</summary>
public static class UI3DModelFactory
{
    static readonly Dictionary<int, TreeObject> treasures = [];

    [PublicApi] public static TreeObject? LoadUITreasure(int treasureId)
    {
        if (treasures.GetValueOrDefault(treasureId).IfAlive() is { } known) return known;
        if (TreasureConfig.Get(treasureId) is not { } row || ModelAsset.Find(row.Model)?.CreateCopy() is not { } made) return null;
        return treasures[treasureId] = made;
    }
}
