using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

/// <summary>
/// The skills that the player raises with what he finds, and the expert forms that he chose for them. The server keeps every level.
/// </summary>
public partial class TreasureSkillModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    public const int REDPOINTID_BASE = 10304000;
    internal const int TabPoint = 10304;
    const int ExpertFunction = FuncIds.SkillForms, LevelUpFunction = FuncIds.RaisingSkills;

    static int redpointIndex = 100;
    internal static int NextRedpoint() => REDPOINTID_BASE + redpointIndex++;

    readonly OrderedDictionary<int, TreasureSkill> treasureSkills = [];
    /// <summary>By the bit of the job.</summary>
    readonly Dictionary<int, List<int>> jobTreasureSkills = [];
    /// <summary>The form in use by its skill; how far each form is woken.</summary>
    readonly Dictionary<int, int> m_ExpertSkills = [], m_ExpertActiveLevels = [];
    int m_SelectSkill, m_SelectExpertSkill;

    /// <summary>All things that raise any of them.</summary>
    public readonly List<int> skillLevelUpItems = [];
    /// <summary>When the window of a form asked to wake it, in ticks of the device; 0 when it waits for nothing.</summary>
    public long CloseExpertSkillSelectWinTime;
    public readonly Redpoint redpoint = new(SkillModel.PanelPoint, TabPoint);

    public event Action? selectRefresh, selectExpertSkillRefresh, expertSkillRefresh;
    public event Action<int>? treasureSkillRefresh, skillLevelUpRefresh, expertActiveRefresh;
    public event Action<int, int>? potentialLevelRefresh;

    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    static PackModel Packs => PackModel.Instance;
    static ReikiRootModel Roots => ReikiRootModel.Instance;

    public bool serverInited { get; set; }
    /// <summary>The player has not seen yet that he can raise something.</summary>
    public bool requireRemind { get; set; }
    /// <summary>New points of a root have made a form ready while the window of the roots is open.</summary>
    public bool newSatisfyActiveExpertDirty { get; set; }
    /// <summary>The next choice of the window falls on a skill with a form that can be woken.</summary>
    public bool selectActivePriority { get; set; }

    public int selectSkill
    {
        get => m_SelectSkill;
        set
        {
            if (m_SelectSkill == value) return;
            m_SelectSkill = value;
            Signals.RaiseEach(selectRefresh);
        }
    }

    public int selecttExpertSkill
    {
        get => m_SelectExpertSkill;
        set
        {
            if (m_SelectExpertSkill == value) return;
            m_SelectExpertSkill = value;
            Signals.RaiseEach(selectExpertSkillRefresh);
        }
    }

    public override void Init()
    {
        ParseConfig();
        Packs.refreshItemCountEvent += OnItemCountRefresh;
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFuncStateChange;
        PlayerDatas.Instance.playerDataRefreshEvent += OnPlayerDataRefresh;
    }

    public override void UnInit()
    {
        Packs.refreshItemCountEvent -= OnItemCountRefresh;
        FuncOpen.Instance.OnFuncStateChangeEvent -= OnFuncStateChange;
        PlayerDatas.Instance.playerDataRefreshEvent -= OnPlayerDataRefresh;
    }

    void ParseConfig()
    {
        foreach (var row in TreasureSkillConfig.GetValues())
        {
            if (SkillConfig.Get(row.limitSkillId) is not { } skill || !SkillConfig.Has(row.id))
            {
                DebugEx.LogErrorFormat("TreasureSkill: {0} or {1} is no skill", row.id, row.limitSkillId);
                continue;
            }
            if (!treasureSkills.TryGetValue(row.limitSkillId, out var owner)) treasureSkills.Add(row.limitSkillId, owner = new(row.limitSkillId));
            owner.potentials.Add(new(row.id, 0, row.limitLevel, owner.expertRedpoint.id));
            if (!jobTreasureSkills.TryGetValue(skill.UseType, out var ofJob)) jobTreasureSkills[skill.UseType] = ofJob = [];
            if (!ofJob.Contains(row.limitSkillId)) ofJob.Add(row.limitSkillId);
        }
        foreach (var skill in treasureSkills.Values)
            foreach (var run in skill.potentials.Prepend<SkillRun>(skill))
                for (int level = 1; level <= run.maxLevel; level++)
                    if (run.GetSkillConfig(level)?.ExAttr4 is > 0 and var item && !skillLevelUpItems.Contains(item)) skillLevelUpItems.Add(item);
    }

    public void OnBeforePlayerDataInitialize()
    {
        foreach (var skill in treasureSkills.Values) skill.Reset();
        m_ExpertSkills.Clear();
        m_ExpertActiveLevels.Clear();
        serverInited = false;
    }

    public void OnPlayerLoginOk()
    {
        serverInited = requireRemind = true;
        UpdateRedpoint();
    }

    public bool TryGetSkill(int skillId, [NotNullWhen(true)] out TreasureSkill? treasureSkill) =>
        treasureSkills.TryGetValue(skillId, out treasureSkill);
    public bool TryGetSkills([NotNullWhen(true)] out List<int>? skills) => jobTreasureSkills.TryGetValue(1 << Hero.Job, out skills);

    /// <summary>Whose the skill is: a treasure skill itself, or one of its forms.</summary>
    public bool ContainsSkill(int skillId, out int treasureSkillId)
    {
        var owner = treasureSkills.Values.FirstOrDefault(one => one.skillId == skillId || one.potentials.Exists(form => form.id == skillId));
        treasureSkillId = owner?.skillId ?? 0;
        return treasureSkillId != 0;
    }

    public bool TryGetPotential(int skillId, [NotNullWhen(true)] out TreasurePotential? potential)
    {
        potential = ContainsSkill(skillId, out int owner) ? treasureSkills[owner].potentials.Find(form => form.id == skillId) : null;
        return potential is not null;
    }

    /// <summary>The form in use, whatever level of the skill is asked for.</summary>
    public bool TryGetExpertSkill(int skillId, out int expertSkill) =>
        m_ExpertSkills.TryGetValue(SkillConfig.Get(skillId)?.SkillTypeID ?? skillId, out expertSkill) && expertSkill != 0;
    public bool TryGetExpertActiveLevel(int skillId, out int level) => m_ExpertActiveLevels.TryGetValue(skillId, out level);
    [Spare] public int GetTotalExpertSkillLevel() => m_ExpertActiveLevels.Values.Sum();
    [Spare] public int GetExpertSkillCountUseReikiRoot(int id) =>
        m_ExpertSkills.Values.Count(form => SkillConfig.Get(form) is { } row && TalentHelper.RequireProperty(row) == id);

    public bool ExistAnyActiveExpert(int skillId) => ExistAnyActiveExpert(skillId, out _);

    public bool ExistAnyActiveExpert(int skillId, out int expertSkill)
    {
        TryGetSkill(skillId, out var skill);
        expertSkill = skill?.potentials.Find(form => m_ExpertActiveLevels.GetValueOrDefault(form.id) > 0)?.id ?? 0;
        return expertSkill != 0;
    }
}
