/// <summary>What a worn gift gives at a level, and how much care it takes to get past it.</summary>
public partial class DogzEquipPlusConfig : TableRow<DogzEquipPlusConfig>, IConfigPostProcess
{
    public int id, equipplace, level;
    /// <summary>All that it gives at this level, not what the level adds.</summary>
    public int[] attType, attValue;
    /// <summary>Counted from the very beginning.</summary>
    public int upExpTotal;

    static readonly Dictionary<(int Place, int Level), DogzEquipPlusConfig> byLevel = [];

    public void OnConfigParseCompleted()
    {
        if (byLevel.TryGetValue((equipplace, level), out var first) && first.id != id)
            DebugEx.LogError($"DogzEquipPlus: {id} and {first.id} are both level {level} of place {equipplace}; {first.id} counts");
        else byLevel[(equipplace, level)] = this;
    }

    public static DogzEquipPlusConfig? GetEquipplaceAndLevel(int equipplace, int level) => byLevel.GetValueOrDefault((equipplace, level));
}
