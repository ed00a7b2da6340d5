namespace Vexal.UI;

/// <summary>Data of the skill windows: the skills of the hero's job, the skill bar, the ultimate skill and the passive skills.</summary>
public partial class SkillModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    public const int ACT_SKILL_NUM = 8, PASS_SKILL_NUM = 12, QUICK_SKILL_COUNT = 8, ACT_SKILL_TYPE = 1, PASS_SKILL_TYPE = 2;
    public const string TASKHOLEKEY = "OpenSkillSlots";
    internal const int PanelRedpointId = 103, ActiveRedpointId = 10301;
    const int MatchRedpointId = 1030101, DropSound = 28;

    /// <summary>Job → default skills for empty places of the skill bar.</summary>
    readonly Dictionary<int, List<int>> quickBaseSkillDic = [];
    /// <summary>Job → ultimate skill.</summary>
    readonly Dictionary<int, int> xpSkillsDic = [];

    public readonly Redpoint skillRedpoint = new(1, PanelRedpointId), redpoint = new(PanelRedpointId, ActiveRedpointId);
    public readonly Redpoint skillMatchRedpoint = new(ActiveRedpointId, MatchRedpointId);

    public event Action? OnRefreshSltSkill, OnAutoUseXpEvent, UpdatePassEquipSkillEvent, taskUnlockUpdate, onSkillMatchPageUpdate;

    /// <summary>Job bit → skill type → skill ids of all its levels, in display order.</summary>
    public Dictionary<int, OrderedDictionary<int, List<int>>> skillActDict { get; set; } = [];

    // State shared by the skill windows.
    public int presentSltSkillID { get; set; }
    public bool skillDraging { get; set; }
    public int skillDragId { get; set; }
    /// <summary>Seconds until a press starts dragging.</summary>
    public float onDragDelay { get; set; } = 0.1f;
    public bool jumpToPass { get; set; }

    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    static PlayerSkillDatas Learned => PlayerDatas.Instance.skill;
    static TreasureSkillModel TreasureSkills => TreasureSkillModel.Instance;

    public override void Init()
    {
        ReadActiveSkills();
        ReadPassiveConditions();
        TaskModel.Event_TaskInformation += TaskInformationUpdate;
        if (MatchScript is { } match) match.onSkillMatchPageUpdate += RaiseMatchUpdate;
    }

    public override void UnInit()
    {
        TaskModel.Event_TaskInformation -= TaskInformationUpdate;
        if (MatchScript is { } match) match.onSkillMatchPageUpdate -= RaiseMatchUpdate;
    }

    void ReadActiveSkills()
    {
        const int jobs = 3;
        for (int job = 1; job <= jobs; job++)
            if (FuncConfigConfig.Get($"QuickJobSkill{job}") is { } bar)
                quickBaseSkillDic[job] = [.. ConfigParse.GetMultipleStr<int>(bar.Numerical1) ?? []];
        foreach (var (job, skill) in ConfigParse.GetDic<int, int>(FuncConfigConfig.Get("XpSkillID")?.Numerical1) ?? []) xpSkillsDic[job] = skill;
        if (FuncConfigConfig.Get("SkillActTypeIdSort") is not { } sort) return;
        foreach (var (index, cell) in new[] { sort.Numerical1, sort.Numerical2, sort.Numerical3 }.Index())
        {
            int bit = 1 << index + 1;
            var skillTypes = skillActDict[bit] = [];
            foreach (int skillType in ConfigParse.GetMultipleStr<int>(cell) ?? [])
                if (SkillConfig.GetSkills(bit, ACT_SKILL_TYPE, skillType) is { } levels) skillTypes.TryAdd(skillType, levels);
        }
    }

    public void OnBeforePlayerDataInitialize()
    {
        Learned.ClearSkillData();
        equipPassSkills.Clear();
        playerLoginOk = equipPassPage = false;
        taskHoleCondition = 0;
    }

    public void OnPlayerLoginOk()
    {
        EquipInitialSkills();
        playerLoginOk = true;
        UpdateSkillMatchRedpoint();
    }

    public List<int>? GetQuickBaseSkillArray(int occupy) => quickBaseSkillDic.GetValueOrDefault(occupy);

    public int GetQuickSkillIdByPos(int pos) => Learned.GetQuickSkillByPos(pos)?.id ?? GetQuickBaseSkillArray(Hero.Job)?.ElementAtOrDefault(pos) ?? 0;

    /// <summary>One skill of each type: the learned level, or the first level if the hero hasn't learned it.</summary>
    public List<int> GetActSkills() => GetShownSkills(skillActDict.GetValueOrDefault(1 << Hero.Job)?.Values);

    internal static List<int> GetShownSkills(IEnumerable<List<int>>? skillTypes)
    {
        var hidden = Learned.GetFilterPlayerSkill(Hero.Job) ?? [];
        return [.. (skillTypes ?? []).Where(static levels => levels.Count > 0).Select(GetLearnedLevel).Where(id => !hidden.Contains(id))];

        static int GetLearnedLevel(List<int> levels) =>
            levels.Find(static id => Learned.GetSKillById(id) is not null) is > 0 and var known ? known : levels[0];
    }

    public void RefreshSltSkill() => Signals.RaiseEach(OnRefreshSltSkill);
}
