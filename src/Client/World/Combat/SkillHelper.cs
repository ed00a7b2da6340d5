using Vexal.UI;

/// <summary>Data about skills that are the same for all actors.</summary>
public partial class SkillHelper : Singleton<SkillHelper>
{
    public record struct EffectValue(int value1, int value2, int value3);

    public class SkillInfo
    {
        /// <summary>Null if the table has no such skill.</summary>
        public SkillConfig? config { get; }
        /// <summary>Values of the skill's effects, by effect id.</summary>
        public Dictionary<int, EffectValue> effectValue { get; } = [];
        /// <summary>Events during the skill's animation, and the shape of its area.</summary>
        public SoSkill? soFile { get; }
        /// <summary>True if the animation has its own hits. The damage is then shown with these, not when the server reports it.</summary>
        public bool HasHitEvent { get; }

        internal SkillInfo(int id)
        {
            config = SkillConfig.Get(id);
            if (config is null) return;
            var group = SkillConfig.GetSkillEffectValue(config);
            foreach (var (effect, value) in group.effects.Zip(group.valueGroups))
                if (effect > 0) effectValue[effect] = new(value.value1, value.value2, value.value3);
            soFile = ScriptableObjectLoader.LoadSoSkill(config.SkillTypeID);
            HasHitEvent = soFile?.animationEventList.Any(static one => one.frameEventType == E_FrameEventType.OnSkillEvent
                && SoSkill.LoadHit(one.intParam) is { floodPercent: not 0 }) == true;
        }
    }

    /// <summary>Common attacks are changed by all modifier skills of this group, in addition to those for the single attack.</summary>
    const int CommonAttackFuncType = 8, CommonAttackGroup = 3;

    readonly Dictionary<int, SkillInfo> m_SkillInfoDict = [];
    /// <summary>Modifier skills, which only change other skills. The key is the skill that they change.</summary>
    readonly Dictionary<int, List<SkillInfo>> m_SkillToSpSkill = [];
    readonly Dictionary<int, int> m_SkillTypeIDToSkillID = [];
    TreasureSkillModel? m_TreasureSkillModel;

    public TreasureSkillModel treasureSkillModel => m_TreasureSkillModel ??= TreasureSkillModel.Instance;

    public void Init()
    {
        treasureSkillModel.potentialLevelRefresh -= OnSpSkillChange;
        treasureSkillModel.potentialLevelRefresh += OnSpSkillChange;
        DTC0102_tagCDBPlayer.beforePlayerDataInitializeEvent -= OnBeforePlayerDataInitialize;
        DTC0102_tagCDBPlayer.beforePlayerDataInitializeEvent += OnBeforePlayerDataInitialize;
    }

    /// <summary>Clears everything at login, because another hero has other skills.</summary>
    public void OnBeforePlayerDataInitialize()
    {
        m_SkillInfoDict.Clear();
        m_SkillToSpSkill.Clear();
        m_SkillTypeIDToSkillID.Clear();
    }

    public SkillInfo Get(int skillID) => m_SkillInfoDict.TryGetValue(skillID, out var info) ? info : m_SkillInfoDict[skillID] = new(skillID);

    /// <summary>Returns the expert skill that the hero has chosen for a main skill, at his current level.</summary>
    public SkillInfo? GetExpertSkill(int mainSkillId)
    {
        if (!treasureSkillModel.TryGetExpertSkill(mainSkillId, out int expert)) return null;
        return Get(treasureSkillModel.TryGetExpertActiveLevel(expert, out int level) ? expert + level - 1 : expert);
    }

    public bool TryGetExpertSkillEvByMainSkillID(int mainSkillId, int evID, out EffectValue ev)
    {
        ev = default;
        return GetExpertSkill(mainSkillId)?.effectValue.TryGetValue(evID, out ev) == true;
    }

    /// <summary>Stores which level of a skill the hero has.</summary>
    public void BindSkill(int id)
    {
        if (SkillConfig.Get(id) is { } row) m_SkillTypeIDToSkillID[row.SkillTypeID] = id;
    }

    /// <summary>Returns the hero's level of this type of skill, or the type's own id if he hasn't learned it.</summary>
    public int GetSkillID(int typeID) => m_SkillTypeIDToSkillID.GetValueOrDefault(typeID, typeID);

    /// <summary>Called when the hero reaches a new level of a modifier skill.</summary>
    public void OnSpSkillChange(int skillTypeID, int level)
    {
        if (Get(skillTypeID + level - 1) is not { config: { } row } newLevel) return;
        if (!m_SkillToSpSkill.TryGetValue(row.ExAttr1, out var group)) m_SkillToSpSkill[row.ExAttr1] = group = [];
        group.RemoveAll(one => one.config!.SkillTypeID == skillTypeID && one.config.SkillLV < level);
        if (!group.Exists(one => one.config!.SkillTypeID == skillTypeID)) group.Add(newLevel);
    }

    /// <summary>Returns the modifier skills that change this skill.</summary>
    public List<SkillInfo> GetSpSkill(int skillID)
    {
        var all = new List<SkillInfo>();
        if (m_SkillToSpSkill.Count == 0) return all;
        if (SkillClassifingConfig.Get(skillID) is { FuncType: CommonAttackFuncType })
            all.AddRange(m_SkillToSpSkill.GetValueOrDefault(CommonAttackGroup, []));
        all.AddRange(m_SkillToSpSkill.GetValueOrDefault(skillID, []));
        return all;
    }
}
