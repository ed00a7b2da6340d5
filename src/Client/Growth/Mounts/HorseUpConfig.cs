/// <summary>A level of one mount: the experience for the next level, the attributes, and the skill that the mount learns.</summary>
public partial class HorseUpConfig : TableRow<HorseUpConfig>, IConfigPostProcess
{
    public int ID, HorseID, LV, NeedExp;
    public int[] AttrType, AttrValue, SkillID;
    public int NeedExpTotal;

    static readonly Dictionary<int, List<HorseUpConfig>> mountIdDict = [];
    static readonly Dictionary<int, int> horseSkillDict = [];

    /// <summary>Skill learned at this level, or 0 for none. Each level brings at most one.</summary>
    int Skill => SkillID is [var first, ..] ? first : 0;

    public void OnConfigParseCompleted()
    {
        if (!mountIdDict.TryGetValue(HorseID, out var rows)) mountIdDict[HorseID] = rows = [];
        rows.RemoveAll(one => one.LV == LV);
        rows.Add(this);
        if (Skill != 0) horseSkillDict.TryAdd(Skill, HorseID);
    }

    public static HorseUpConfig? GetHorseIDAndLV(int horseId, int lv) => GetMountlistById(horseId)?.Find(row => row.LV == lv);
    public static List<HorseUpConfig>? GetMountlistById(int horseId) => mountIdDict.GetValueOrDefault(horseId);

    public static void GetHorseSkills(int horseId, int lv, bool onlyActive, ref List<int> skills)
    {
        skills.Clear();
        foreach (var row in GetMountlistById(horseId) ?? []) if (row.Skill != 0 && (!onlyActive || lv >= row.LV)) skills.Add(row.Skill);
    }

    /// <summary>Level at which the mount learns the skill, or 0 if it never does.</summary>
    public static int GetSkillCondition(int horseId, int skillId) => GetMountlistById(horseId)?.Find(row => row.Skill == skillId)?.LV ?? 0;
    [PublicApi] public static bool TryGetHorseBySkill(int skillId, out int horseId) => horseSkillDict.TryGetValue(skillId, out horseId);
}
