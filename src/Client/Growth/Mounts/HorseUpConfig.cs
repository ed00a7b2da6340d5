/// <summary>Per mount and level: experience needs, attributes and the skill that the level brings.</summary>
public partial class HorseUpConfig : TableRow<HorseUpConfig>, IConfigPostProcess
{
    public int ID, HorseID, LV, NeedExp;
    public int[] AttrType, AttrValue, SkillID;
    public int NeedExpTotal;

    static readonly Dictionary<int, List<HorseUpConfig>> mounts = [];

    public void OnConfigParseCompleted()
    {
        if (!mounts.TryGetValue(HorseID, out var rows)) mounts[HorseID] = rows = [];
        rows.Add(this);
    }

    public static List<HorseUpConfig>? GetMountlistById(int horseId) => mounts.GetValueOrDefault(horseId);
}
