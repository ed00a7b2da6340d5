using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

/// <summary>Skills that the player upgrades with items, and the expert skills chosen for them. The server stores all levels.</summary>
public partial class TreasureSkillModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    public const int REDPOINTID_BASE = 10304000;
    internal const int TabRedpointId = 10304;
    const int ExpertFunction = FuncIds.ExpertSkills, LevelUpFunction = FuncIds.RaisingSkills;

    static int redpointIndex = 100;
    internal static int CreateRedpointId() => REDPOINTID_BASE + redpointIndex++;

    readonly OrderedDictionary<int, TreasureSkill> treasureSkills = [];
    /// <summary>Job bit → its skills.</summary>
    readonly Dictionary<int, List<int>> jobTreasureSkills = [];
    /// <summary>Main skill → expert skill in use. Expert skill → activated level.</summary>
    readonly Dictionary<int, int> m_ExpertSkills = [], m_ExpertActiveLevels = [];
    int m_SelectSkill, m_SelectExpertSkill;

    /// <summary>Items that are used for upgrading skills.</summary>
    public readonly List<int> skillLevelUpItems = [];
    /// <summary>
    /// Time of the last activation request from <see cref="ExpertSkillSelectWin"/>, by <see cref="Clocks.ExactReal"/>. The window closes shortly
    /// afterwards. 0 means that no request was sent.
    /// </summary>
    public double CloseExpertSkillSelectWinTime;
    public readonly Redpoint redpoint = new(SkillModel.PanelRedpointId, TabRedpointId);
    /// <summary>Each level of a skill costs more than the last one. The answer may arrive after the player has closed the window.</summary>
    public readonly PriceChangeGuard levelUpGuard = new();

    public event Action? selectRefresh, selectExpertSkillRefresh, expertSkillRefresh;
    public event Action<int>? treasureSkillRefresh, skillLevelUpRefresh, expertActiveRefresh;
    public event Action<int, int>? potentialLevelRefresh;

    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    static PackModel Packs => PackModel.Instance;
    static ReikiRootModel Roots => ReikiRootModel.Instance;

    public bool serverInited { get; set; }
    /// <summary>
    /// Whether the red point for possible upgrades is shown. After the player has seen the skills, it stays off until he gets more upgrade items or
    /// logs out.
    /// </summary>
    public bool requireRemind { get; set; } = true;
    /// <summary>Set when new reiki root points have made an expert skill available while the root window is open.</summary>
    public bool newSatisfyActiveExpertDirty { get; set; }
    /// <summary>Id of that expert skill. 0 if there was none yet.</summary>
    public int newExpertSkill { get; set; }
    /// <summary>Whether the window should first select a skill whose expert skill can be activated.</summary>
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
        GameNetSystem.logOutEvent += OnLogOut;
    }

    public override void UnInit()
    {
        Packs.refreshItemCountEvent -= OnItemCountRefresh;
        FuncOpen.Instance.OnFuncStateChangeEvent -= OnFuncStateChange;
        PlayerDatas.Instance.playerDataRefreshEvent -= OnPlayerDataRefresh;
        GameNetSystem.logOutEvent -= OnLogOut;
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
            if (!jobTreasureSkills.TryGetValue(skill.UseType, out var jobSkills)) jobTreasureSkills[skill.UseType] = jobSkills = [];
            if (!jobSkills.Contains(row.limitSkillId)) jobSkills.Add(row.limitSkillId);
        }
        foreach (var skill in treasureSkills.Values)
            foreach (var leveledSkill in skill.potentials.Prepend<LeveledSkill>(skill))
                for (int level = 1; level <= leveledSkill.maxLevel; level++)
                    if (leveledSkill.GetSkillConfig(level)?.ExAttr4 is > 0 and var item && !skillLevelUpItems.Contains(item))
                        skillLevelUpItems.Add(item);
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
        serverInited = true;
        UpdateRedpoint();
    }

    /// <summary>The skill window can still be open. It closes after this event, which must not count for the next login.</summary>
    void OnLogOut() => (serverInited, requireRemind) = (false, true);

    public bool TryGetSkill(int skillId, [NotNullWhen(true)] out TreasureSkill? treasureSkill) =>
        treasureSkills.TryGetValue(skillId, out treasureSkill);
    public bool TryGetSkills([NotNullWhen(true)] out List<int>? skills) => jobTreasureSkills.TryGetValue(1 << Hero.Job, out skills);

    /// <summary>Finds the main skill for a skill id, which may be the main skill itself or one of its expert skills.</summary>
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

    /// <summary>Finds the expert skill in use. Accepts the skill's id at any level.</summary>
    public bool TryGetExpertSkill(int skillId, out int expertSkill) =>
        m_ExpertSkills.TryGetValue(SkillConfig.Get(skillId)?.SkillTypeID ?? skillId, out expertSkill) && expertSkill != 0;
    public bool TryGetExpertActiveLevel(int skillId, out int level) => m_ExpertActiveLevels.TryGetValue(skillId, out level);
    [PublicApi] public int GetTotalExpertSkillLevel() => m_ExpertActiveLevels.Values.Sum();
    [PublicApi] public int GetExpertSkillCountUseReikiRoot(int id) =>
        m_ExpertSkills.Values.Count(form => SkillConfig.Get(form) is { } row && TalentHelper.RequireProperty(row) == id);

    public bool ExistAnyActiveExpert(int skillId) => ExistAnyActiveExpert(skillId, out _);

    public bool ExistAnyActiveExpert(int skillId, out int expertSkill)
    {
        TryGetSkill(skillId, out var skill);
        expertSkill = skill?.potentials.Find(form => m_ExpertActiveLevels.GetValueOrDefault(form.id) > 0)?.id ?? 0;
        return expertSkill != 0;
    }
}
