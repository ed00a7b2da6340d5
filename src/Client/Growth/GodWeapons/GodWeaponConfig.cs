/// <summary>
/// A level of one god weapon: the weapon's name, the experience for the next level, the attributes that the weapon
/// gives and the skill that it learns.
/// </summary>
public class GodWeaponConfig : TableRow<GodWeaponConfig>, IConfigPostProcess
{
    public int ID, Type;
    public string Name;
    public int Lv, NeedExp;
    public int[] AttrType, AttrNum;
    public int SkillID;

    static readonly Dictionary<int, List<GodWeaponConfig>> m_GodWeaponList = [];

    public void OnConfigParseCompleted()
    {
        if (!m_GodWeaponList.TryGetValue(Type, out var levels)) m_GodWeaponList[Type] = levels = [];
        levels.RemoveAll(one => one.Lv == Lv);
        levels.Add(this);
    }

    public static GodWeaponConfig? GetConfig(int type, int level) => GetConfigs(type)?.Find(one => one.Lv == level);
    public static List<GodWeaponConfig>? GetConfigs(int type) => m_GodWeaponList.GetValueOrDefault(type);
    public static List<int> GetGodWeaponType() => [.. m_GodWeaponList.Keys];
}
