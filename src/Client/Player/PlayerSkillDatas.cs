using Vexal.UI;

/// <summary>A skill at the level at which the hero has it.</summary>
public class PlayerSkillData(int skillId)
{
    public int id { get; } = skillId;
    public SkillConfig skillCfg { get; } = SkillConfig.Get(skillId)!;
    /// <summary>The same number for all levels of a skill.</summary>
    public int typeID => skillCfg.SkillTypeID;
    public int level => skillCfg.SkillLV;
}

/// <summary>The skills that the hero has learned, and the eight slots of the skill bar.</summary>
public partial class PlayerSkillDatas
{
    readonly Dictionary<int, PlayerSkillData> m_PlayerSkills = [];
    /// <summary>By type, the real time at which the hero learned a skill that the player hasn't used yet.</summary>
    readonly Dictionary<int, float> m_NewSkills = [];
    SkillModel? m_Model;

    public static event Action? OnRefreshSkill;
    public static event Action? OnQuickSkillRefresh;

    SkillModel Model => m_Model ??= SkillModel.Instance;
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    public PlayerSkillData? GetSKillById(int id) => m_PlayerSkills.GetValueOrDefault(id);
    public Dictionary<int, PlayerSkillData> GetAllSkill() => m_PlayerSkills;
    public PlayerSkillData? GetSkillBySkillTypeID(int typeID) => m_PlayerSkills.Values.FirstOrDefault(skill => skill.typeID == typeID);
    [PublicApi] public int GetSkillCountByType(int funcType) => m_PlayerSkills.Values.Count(skill => skill.skillCfg.FuncType == funcType);

    /// <summary>The hero has learned a skill, or the level of a skill has changed.</summary>
    public void OnRoleSkillChange(H0310_tagRoleSkillChange change)
    {
        int id = change.NewSkillID;
        if (SkillConfig.Get(id) is not { } row || row.UseType != 0 && row.UseType != 1 << Hero.Job) return;
        if (DTC0403_tagPlayerLoginLoadOK.finishedLogin && !HasTemporarySkills(Hero.MapID) && GetSkillBySkillTypeID(row.SkillTypeID) is null)
            m_NewSkills[row.SkillTypeID] = Clocks.Real;
        if (!m_PlayerSkills.TryGetValue(id, out var skill)) m_PlayerSkills[id] = skill = new(id);
        Model.CheckEquipPassSkill(skill);
        if (hasInitQuickSkill && ContainsQuickSkillType(id) is >= 0 and var pos) SetQuickSkill(pos, id);
        m_PlayerSkills.Remove(change.OldSkillID);
        UpdateQuickSkill(skill);
        if (!HasTemporarySkills(Hero.MapID)) Signals.RaiseEach(OnRefreshSkill);
    }

    /// <summary>
    /// True on maps where the hero fights for a treasure before he can normally get it. He has extra skills there, for that fight only.
    /// </summary>
    static bool HasTemporarySkills(int mapId)
    {
        var treasures = TreasureModel.Instance;
        return GeneralDefine.EarlierGetTreasure.Exists(one => treasures.GetMapIdByTreasure(one) == mapId);
    }

    /// <summary>True if the player has just got the skill. Auto-fight leaves it to him for some time, so that he is the first to use it.</summary>
    internal bool IsNew(int typeID)
    {
        const float seconds = 120;
        return m_NewSkills.TryGetValue(typeID, out float learned) && Clocks.Real - learned < seconds;
    }

    internal void OnUsedByPlayer(int typeID) => m_NewSkills.Remove(typeID);

    /// <summary>Called before each login.</summary>
    public void ClearSkillData()
    {
        m_NewSkills.Clear();
        hasInitQuickSkill = isServerPrepare = false;
        m_PlayerSkills.Clear();
        m_QuickSkills.Clear();
    }
}
