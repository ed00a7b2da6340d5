using System.Diagnostics.CodeAnalysis;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Vexal.UI;

/// <summary>Equipment needed to unlock a skill: the slots, and the minimum level of the set worn in them.</summary>
public struct SablecrestSkillCondition
{
    public int level;
    public List<int> equipPlaces;
}

public enum SablecrestSkillState { Lock, Unlockable, Unlocked }

/// <summary>Gear skills ("Sablecrest" in names), for high-level heroes. Equipment makes them available, and the player then unlocks them.</summary>
public class SablecrestSkillModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    const int Function = FuncIds.SablecrestSkills, ParentRedpointId = 117;

    /// <summary>Job bit → skills, sorted by required equipment level.</summary>
    readonly Dictionary<int, List<int>> sablecrestSkills = [];
    readonly Dictionary<int, SablecrestSkillCondition> skillConditions = [];
    readonly Dictionary<int, Sprite?[]> skillFrames = [];
    readonly List<int> alreadyUnlockSkills = [];
    bool serverInited;
    int m_SelectSkill;

    public readonly Redpoint redpoint = new(ParentRedpointId, 11702);
    public event Action<int>? skillRefresh, selectSkillRefresh;

    static int JobBit => 1 << PlayerDatas.Instance.baseData.Job;
    static PackModel Packs => PackModel.Instance;

    public List<int> mySkills => sablecrestSkills.TryGetValue(JobBit, out var skills) ? skills : sablecrestSkills[JobBit] = [];

    public int selectSkill
    {
        get => m_SelectSkill;
        set
        {
            if (m_SelectSkill == value) return;
            m_SelectSkill = value;
            Signals.RaiseEach(selectSkillRefresh, value);
        }
    }

    public override void Init()
    {
        ParseConfig();
        Packs.refreshItemCountEvent += OnItemCountRefresh;
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFuncStateChange;
    }

    public override void UnInit()
    {
        Packs.refreshItemCountEvent -= OnItemCountRefresh;
        FuncOpen.Instance.OnFuncStateChangeEvent -= OnFuncStateChange;
    }

    void ParseConfig()
    {
        foreach (var (name, condition) in ReadConditions(FuncConfigConfig.Get("EquipMorvane")?.Numerical3))
        {
            if (SkillConfig.Get(name) is not { } row) continue;
            if (!sablecrestSkills.TryGetValue(row.UseType, out var jobSkills)) sablecrestSkills[row.UseType] = jobSkills = [];
            jobSkills.Add(row.SkillID);
            skillConditions[row.SkillID] = condition;
        }
        foreach (var (job, skills) in sablecrestSkills) sablecrestSkills[job] = [.. skills.OrderBy(id => skillConditions[id].level)];
    }

    /// <summary>Reads the conditions from JSON: {"skill":{"level":[slots]}}</summary>
    internal static IEnumerable<(int Skill, SablecrestSkillCondition Asked)> ReadConditions(string? cell)
    {
        JsonObject? rules = null;
        try { rules = string.IsNullOrEmpty(cell) ? null : JsonNode.Parse(cell) as JsonObject; }
        catch (JsonException error) { DebugEx.LogErrorFormat("SablecrestSkillModel: {0}", error.Message); }
        foreach (var (name, condition) in rules ?? [])
            if (condition is JsonObject { Count: > 0 } terms && terms.First() is var (level, places))
            {
                List<int> slots = [.. (places as JsonArray ?? []).Select(static place => (int)place!)];
                yield return (Numbers.ReadOr<int>(name), new() { level = Numbers.ReadOr<int>(level), equipPlaces = slots });
            }
    }

    public void OnBeforePlayerDataInitialize()
    {
        alreadyUnlockSkills.Clear();
        serverInited = false;
    }

    public void OnPlayerLoginOk()
    {
        serverInited = true;
        UpdateRedpoint();
    }

    public SablecrestSkillState GetSkillState(int skillId) =>
        alreadyUnlockSkills.Contains(skillId) ? SablecrestSkillState.Unlocked
        : !TryGetSkillCondition(skillId, out var condition) || condition.equipPlaces.TrueForAll(place => IsSatisfyEquipLevel(place, condition.level))
            ? SablecrestSkillState.Unlockable
        : SablecrestSkillState.Lock;

    public bool TryGetSkillCondition(int skillId, out SablecrestSkillCondition condition) => skillConditions.TryGetValue(skillId, out condition);

    /// <summary>Returns whether equipment of this set level or higher is worn in the slot.</summary>
    public bool IsSatisfyEquipLevel(int equipPlace, int level)
    {
        var sets = EquipModel.Instance;
        return sets.GetAllEquipSets().Any(set => set >= level && Packs.GetItemByGuid(sets.GetEquip(new(set, equipPlace))) is not null);
    }

    public bool TryGetSkillFrames(int skillId, [NotNullWhen(true)] out Sprite?[]? sprites)
    {
        if (!skillFrames.ContainsKey(skillId) && SkillFrameAnimationConfig.Get(skillId) is { } row)
            skillFrames[skillId] = Array.ConvertAll(row.spriteKeys, UILoader.LoadSprite);
        return skillFrames.TryGetValue(skillId, out sprites);
    }

    public void OnReceivePackage(H0310_tagRoleSkillChange change)
    {
        if (SkillConfig.Get(change.NewSkillID) is not { SkillTypeID: var kind } || !mySkills.Contains(kind)) return;
        if (!alreadyUnlockSkills.Contains(kind))
        {
            alreadyUnlockSkills.Add(kind);
            Signals.RaiseEach(skillRefresh, kind);
            if (serverInited && !NewBieCenter.Instance.inGuiding && !WindowCenter.Instance.IsOpen("RealmPropertyUpWin")
                && WindowCenter.Instance.IsOpen("SablecrestSkillWin"))
                ActivateShow.SablecrestSkillUnlock(kind);
        }
        UpdateRedpoint();
    }

    void UpdateRedpoint() => redpoint.IsOn = FuncOpen.Instance.IsFuncOpen(Function)
        && mySkills.Exists(one => GetSkillState(one) == SablecrestSkillState.Unlockable);

    void OnFuncStateChange(int id) { if (id == Function) UpdateRedpoint(); }

    void OnItemCountRefresh(PackType type, int index, int itemId) { if (type == PackType.Equip && serverInited) UpdateRedpoint(); }
}
