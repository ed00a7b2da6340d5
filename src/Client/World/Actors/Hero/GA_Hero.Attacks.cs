// What the player asks of his hero in a fight.
public partial class GA_Hero
{
    const MapArea.E_Type Peaceful = MapArea.E_Type.RebornSafe | MapArea.E_Type.Safe;

    /// <summary>Strikes whomever he has marked, else the nearest enemy, else the air.</summary>
    public void ComAtk() => Fight(-1);
    public void CastSkill(int skillID) { if (SkillMgr.Get(skillID) is { } skill && skill.IsValid()) Fight(skillID); }

    [StandIn("the status effects")]
    public virtual bool CanMove() => !ActorInfo.serverDie && State is E_ActorState.Idle or E_ActorState.AutoRun or E_ActorState.CtrlRun;
    public virtual bool CanRotate() => State != E_ActorState.Mocked && !IsDaZuo();
    public virtual bool CanCommonAtk() => !IsStun() && MayStrike();
    public virtual bool CanCastSkill() => State != E_ActorState.Mocked && MayStrike();

    bool MayStrike() => !MapArea.IsInMapArea(CurMapArea, Peaceful) && !IsHurt() && !IsDaZuo() && State != E_ActorState.Roll && !s_MapSwitching;

    /// <summary>He is too far away to walk.</summary>
    [StandIn("the dash")]
    public bool IsNeedRush(float distanceSqrt) => false;

    void Fight(int skillID)
    {
        if (MapArea.IsInMapArea(CurMapArea, Peaceful)) SysNotifyMgr.Instance.ShowTip("NoFighting");
        else if (!ActorInfo.serverDie && !s_MapSwitching) Behaviour.StartKillUntilDieAI(skillID);
    }
}
