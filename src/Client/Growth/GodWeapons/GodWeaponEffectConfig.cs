/// <summary>Appearance of a god weapon from a certain level. Only used by scripts.</summary>
public class GodWeaponEffectConfig : TableRow<GodWeaponEffectConfig>, IConfigPostProcess
{
    public int id, type, level;
    public string effect;
    public int fightPower;
    public string attr, icon, skillName;
    public Vector3[] effectPosition, effectAngles, effectScale;

    static readonly Dictionary<int, SortedList<int, GodWeaponEffectConfig>> allConfigs = [];

    public void OnConfigParseCompleted()
    {
        if (!allConfigs.TryGetValue(type, out var levels)) allConfigs[type] = levels = [];
        levels[level] = this;
    }

    public static GodWeaponEffectConfig? Get(int type, int level) =>
        allConfigs.GetValueOrDefault(type)?.LastOrDefault(one => one.Key <= level).Value;
}
