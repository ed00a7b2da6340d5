/// <summary>The realm that unlocks an equipment slot of a level, and where pieces for it can be found.</summary>
public class EquipControlConfig : TableRow<EquipControlConfig>, IConfigPostProcess
{
    public int id, level, equipType, realm;
    public int[] getWays = [];

    static readonly Dictionary<Int2, EquipControlConfig> levelAndPlaceToConfigs = [];

    public void OnConfigParseCompleted() => levelAndPlaceToConfigs[new(level, equipType)] = this;
    public static EquipControlConfig? Get(int level, int equipType) => levelAndPlaceToConfigs.GetValueOrDefault(new(level, equipType));
}
