using Newtonsoft.Json.Linq;

// Players whom the server keeps in the world while they are offline. This client lets them attack nearby monsters.
public partial class GA_Player
{
    /// <summary>Skill lists by job. Each list is for players below a level, in the order of the table.</summary>
    static readonly Dictionary<int, List<(int Below, int[] Skills)>> m_StaticOffLineSkllList = [];
    int[] m_OffLineSkillList = [];

    void ChooseOffLineSkills(H0434_tagAreaPlayerAppearEx record)
    {
        if (!m_StaticOffLineSkllList.TryGetValue(record.Job, out var lists))
            m_StaticOffLineSkllList[record.Job] = lists =
                [.. from one in (RecordReading.TryParse(JobSetup?.OffLineSkillList) as JObject)?.Properties() ?? []
                select (Numbers.ReadOr<int>(one.Name), one.Value.Values<int>().ToArray())];
        // Players above all these levels only use common attacks.
        m_OffLineSkillList = lists.Find(one => one.Below > record.LV).Skills ?? [];
    }

    /// <summary>Plays one attack if the player is idle.</summary>
    public void UpdateOffLineAction()
    {
        if (!IsIdle()) return;
        SelectTarget ??= GAMgr.Instance.GetTypeList(E_ActorClassType.NpcFightNorm)?.Where(static one => !one.ActorInfo.serverDie)
            .MinBy(one => MathUtility.DistanceSqrtXZ(one.Pos, Pos));
        if (SelectTarget is { } target) Forward = destForward = MathUtility.ForwardXZ(target.Pos, Pos);
        var skill = m_OffLineSkillList.Length == 0 ? null : SkillMgr.Get(m_OffLineSkillList[Chance.Int(0, m_OffLineSkillList.Length)]);
        if (skill?.IsValid() != true) skill = GetNextCommonSkill();
        if (skill is not { skillInfo.config: { } row }) return;
        SkillMgr.CastSkill(ServerInstID, skill.id, true);
        skill.targetPosition = GetPositionAhead(row);
        PlaySkillAnimation(row.Skillactmark);
    }
}
