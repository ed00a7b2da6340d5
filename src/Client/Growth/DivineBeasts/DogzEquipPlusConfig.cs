/// <summary>Attributes that beast equipment gives at an enhancement level, and the experience needed for the next level.</summary>
public partial class DogzEquipPlusConfig : TableRow<DogzEquipPlusConfig>, IConfigPostProcess
{
    public int id, equipplace, level;
    /// <summary>Total attributes at this level, including those of lower levels.</summary>
    public int[] attType, attValue;
    /// <summary>Total experience needed, counted from level 0.</summary>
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
