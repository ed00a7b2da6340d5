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

    /// <summary>Called before each login.</summary>
    public void ClearSkillData()
    {
        hasInitQuickSkill = isServerPrepare = false;
        m_PlayerSkills.Clear();
        m_QuickSkills.Clear();
    }
}
