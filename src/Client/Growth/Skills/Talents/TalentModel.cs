using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

/// <summary>The hero's talents. Each level brings points, and each point raises a talent by one level. The server stores the levels.</summary>
public partial class TalentModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    const int Function = FuncIds.Talents, SeriesCount = 3;

    /// <summary>Skill type → talent, for all jobs.</summary>
    readonly OrderedDictionary<int, TalentSkill> talentSkills = [];
    /// <summary>Job bit → talent tree. It groups the job's talents by type, and those of each type into three series.</summary>
    readonly Dictionary<int, TalentTree> talentTreeDict = [];
    readonly Dictionary<int, List<int>> jobTalentTypeDict = [];
    readonly Redpoint talentRedpoint = new(SkillModel.PanelRedpointId, 10303);
    int m_SelectSeries, m_SelectTalentType, m_SelectSkill;
    bool serverInited;

    public event Action? selectTalentTypeEvnet, selectSeriesEvent, selectSkillEvent, talentPointUpdate;
    public event Action<int>? talentSkillUpdate, talentSkillLevelUp;

    /// <summary>Item that resets all talent points, and the price if the player doesn't have it.</summary>
    public int talentResetBook { get; private set; }
    public int talentResetBookCost { get; private set; }

    public int talentPoint => PlayerDatas.Instance.extersion.talentPoint;
    public int selectSeries { get => m_SelectSeries; set => Select(ref m_SelectSeries, value, selectSeriesEvent); }
    public int selectTalentType { get => m_SelectTalentType; set => Select(ref m_SelectTalentType, value, selectTalentTypeEvnet); }
    public int selectSkill { get => m_SelectSkill; set => Select(ref m_SelectSkill, value, selectSkillEvent); }

    static int Job => PlayerDatas.Instance.baseData.Job;
    List<int> TalentTypes => jobTalentTypeDict.GetValueOrDefault(1 << Job) ?? [];

    static void Select(ref int field, int value, Action? changed)
    {
        if (field == value) return;
        field = value;
        Signals.RaiseEach(changed);
    }

    public override void Init()
    {
        ParseConfig();
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFuncStateChange;
        PlayerDatas.Instance.playerDataRefreshEvent += OnPlayerDataRefresh;
    }

    public override void UnInit()
    {
        FuncOpen.Instance.OnFuncStateChangeEvent -= OnFuncStateChange;
        PlayerDatas.Instance.playerDataRefreshEvent -= OnPlayerDataRefresh;
    }

    public void ParseConfig()
    {
        foreach (var row in TalentConfig.GetValues())
        {
            if (SkillConfig.Get(row.skillId) is not { } skill) { DebugEx.LogErrorFormat("Talent: {0} is no skill", row.skillId); continue; }
            if (!talentSkills.TryAdd(skill.SkillTypeID, new(skill.SkillTypeID))) continue;
            if (!talentTreeDict.TryGetValue(skill.UseType, out var tree)) talentTreeDict[skill.UseType] = tree = new();
            tree.Add(row, skill.SkillTypeID);
            if (!jobTalentTypeDict.TryGetValue(skill.UseType, out var types)) jobTalentTypeDict[skill.UseType] = types = [];
            if (!types.Contains(row.type)) types.Add(row.type);
        }
        foreach (var types in jobTalentTypeDict.Values) types.Sort();
        if (FuncConfigConfig.Get("TalentResetBook") is { } reset)
            (talentResetBook, talentResetBookCost) = (Numbers.ReadOr<int>(reset.Numerical1), Numbers.ReadOr<int>(reset.Numerical2));
    }

    public void OnBeforePlayerDataInitialize()
    {
        foreach (var talent in talentSkills.Values) talent.Reset();
        serverInited = false;
    }

    public void OnPlayerLoginOk()
    {
        serverInited = true;
        if (WindowCenter.Instance.IsOpen("TalentWin")) foreach (int id in talentSkills.Keys) Signals.RaiseEach(talentSkillUpdate, id);
        UpdateRedpoint();
    }

    public bool TryGetTalent(int talentId, [NotNullWhen(true)] out TalentSkill? talent) => talentSkills.TryGetValue(talentId, out talent);

    /// <summary>Talent type at this index. If the index is too large, returns the first type.</summary>
    public int GetTalentType(int index) => TalentTypes is { Count: > 0 } types ? types[index < types.Count ? index : 0] : 1;
    public int talentTypeCount => TalentTypes.Count;

    public bool TryGetTalents(int job, int talentType, int talentSeries, [NotNullWhen(true)] out List<int>? talents)
    {
        talents = null;
        return talentTreeDict.TryGetValue(1 << job, out var tree) && tree.TryGetTalents(talentType, talentSeries, out talents);
    }

    public int GetSeriesPoint(int talentType, int talentSeries) =>
        TryGetTalents(Job, talentType, talentSeries, out var talents) ? talents.Sum(id => talentSkills[id].level) : 0;
    public int GetTalentTypePoint(int talentType) => Enumerable.Range(1, SeriesCount).Sum(series => GetSeriesPoint(talentType, series));
    public int GetAllTalentPoint() => TalentTypes.Sum(GetTalentTypePoint);

    public void UpdateTalentSkill(int oldSkillId, int newSkillId)
    {
        if (SkillConfig.Get(newSkillId) is not { } row) return;
        if (TryGetTalent(row.SkillTypeID, out var talent))
        {
            bool hasRisen = talent.level < row.SkillLV;
            talent.SetLevel(row.SkillLV);
            Signals.RaiseEach(talentSkillUpdate, row.SkillTypeID);
            if (hasRisen && serverInited) Signals.RaiseEach(talentSkillLevelUp, row.SkillTypeID);
        }
        UpdateRedpoint();
    }

    public void DeleteTalentSkill(int skillId)
    {
        if (SkillConfig.Get(skillId) is not { } row) return;
        if (TryGetTalent(row.SkillTypeID, out var talent))
        {
            talent.Reset();
            Signals.RaiseEach(talentSkillUpdate, row.SkillTypeID);
        }
        UpdateRedpoint();
    }
}
