/// <summary>One skill of one actor.</summary>
public partial class Skill(uint ownerID, int id)
{
    public uint OwnerID { get; } = ownerID;
    public int id { get; } = id;
    /// <summary>Seconds until it can be used again.</summary>
    public float cd { get; set; }

    /// <summary>A skill, the seconds that it still has to rest, and those that it rests in all.</summary>
    public static event Action<int, float, float>? RefreshCD;
    internal static void RaiseRefreshCD(int id, float left, float whole) => RefreshCD?.Invoke(id, left, whole);
}

/// <summary>The skills of one actor.</summary>
public partial class SkillManager(uint ownerID)
{
    readonly uint m_OwnerID = ownerID;
    readonly Dictionary<int, Skill> m_SkillDict = [];

    /// <summary>Made when it is asked for first.</summary>
    public Skill? Get(int id)
    {
        if (id > 0) return m_SkillDict.TryGetValue(id, out var skill) ? skill : m_SkillDict[id] = new(m_OwnerID, id);
        DebugEx.LogWarningFormat("传入了非法的技能id...[ {0} ]", id);
        return null;
    }
}

/// <summary>What is the same for a skill, whoever uses it.</summary>
public partial class SkillHelper : Singleton<SkillHelper>
{
    readonly Dictionary<int, int> m_SkillTypeIDToSkillID = [];

    /// <summary>At which level the hero has that kind of skill.</summary>
    public void BindSkill(int id)
    {
        if (SkillConfig.Get(id) is { } row) m_SkillTypeIDToSkillID[row.SkillTypeID] = id;
    }

    /// <summary>Some skills do nothing but make others stronger.</summary>
    public void OnSpSkillChange(int id, bool add) { }
}
