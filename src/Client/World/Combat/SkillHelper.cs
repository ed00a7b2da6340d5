/// <summary>What is the same for a skill, whoever uses it.</summary>
public partial class SkillHelper : Singleton<SkillHelper>
{
    public record struct EffectValue(int value1, int value2, int value3);

    public class SkillInfo
    {
        /// <summary>None for a skill that the table lacks.</summary>
        public SkillConfig? config { get; }
        /// <summary>What it does, by kind of effect.</summary>
        public Dictionary<int, EffectValue> effectValue { get; } = [];
        /// <summary>What happens while it plays, frame by frame.</summary>
        public SoSkill? soFile { get; }
        /// <summary>Its hits come with its movement, not when the server tells of them.</summary>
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
                && Hits(one.intParam)) == true;
        }

        static bool Hits(int blow) => SoSkill.GetAttactType(blow) switch
        {
            E_AttactType.Sweep => ScriptableObjectLoader.LoadSoSweepHit(SoSkill.GetFrameEventId(blow)),
            E_AttactType.FlyObject => ScriptableObjectLoader.LoadSoFlyObject(SoSkill.GetFrameEventId(blow)),
            _ => (SoConfigBase?)null,
        } is { floodPercent: not 0 };
    }

    readonly Dictionary<int, SkillInfo> m_SkillInfoDict = [];
    readonly Dictionary<int, int> m_SkillTypeIDToSkillID = [];

    public SkillInfo Get(int skillID) => m_SkillInfoDict.TryGetValue(skillID, out var info) ? info : m_SkillInfoDict[skillID] = new(skillID);

    /// <summary>At which level the hero has that kind of skill.</summary>
    public void BindSkill(int id)
    {
        if (SkillConfig.Get(id) is { } row) m_SkillTypeIDToSkillID[row.SkillTypeID] = id;
    }

    /// <summary>The type itself when the hero has none of it.</summary>
    public int GetSkillID(int typeID) => m_SkillTypeIDToSkillID.GetValueOrDefault(typeID, typeID);

    /// <summary>Some skills do nothing but make others stronger.</summary>
    [StandIn("skills that are won")] public void OnSpSkillChange(int id, bool add) { }
}
