/// <summary>An actor charges a skill. When the server reports that it is charged, the skill starts.</summary>
public partial class Prepare_200 : SMB_Base
{
    const int FirstSkillAction = 11, LastSkillAction = 99;

    Skill? m_CacheSkill;
    int m_CastTime;

    public override void OnEnter(GActor actor, AnimationStateMachine machine, StateInfo state, int layer)
    {
        StopListening();
        if (actor is not GActorFight { SkillMgr.CurCastSkill: { } skill }) return;
        (m_CacheSkill, m_CastTime) = (skill, skill.skillInfo.config?.CastTime ?? 0);
        if (m_CastTime > 0)
        {
            skill.OnPreparingEnd += OnSkillPrepareEnd;
            skill.OnPreparingFail += OnSkillPrepareFail;
        }
        if (actor is GA_Hero hero) hero.StopRush();
        else (actor as GA_Player)?.StopMoveToPosition();
    }

    public override void OnExit(GActor actor, AnimationStateMachine machine, StateInfo state, int layer) => StopListening();

    void StopListening()
    {
        if (m_CacheSkill is not { } skill) return;
        skill.OnPreparingEnd -= OnSkillPrepareEnd;
        skill.OnPreparingFail -= OnSkillPrepareFail;
        m_CacheSkill = null;
    }

    void OnSkillPrepareEnd(uint serverObjId)
    {
        if (GAMgr.Instance.GetBySID(serverObjId) is not GActorFight actor) return;
        actor.Idle();
        if (m_CacheSkill is not { } skill) return;
        if (skill.skillInfo.config is { Skillactmark: >= FirstSkillAction and <= LastSkillAction } row) actor.NextAction = row.Skillactmark;
        else skill.SkillPreparing = false;
    }

    void OnSkillPrepareFail(uint serverObjId)
    {
        if (GAMgr.Instance.GetBySID(serverObjId) is not GActorFight actor) return;
        actor.SkillMgr.DoingPrepareSkill = false;
        actor.Idle();
        if (m_CacheSkill is { } skill) (skill.SkillPreparing, skill.SkillCompelete) = (false, true);
    }
}
