/// <summary>An ally who looks like a player, in fights that this client simulates.</summary>
public partial class GA_PlayerClient : GActorOtherPlayer
{
    /// <summary>Seconds between two attacks at normal attack speed.</summary>
    internal const float SecondsBetweenSkills = 0.8f;
    const float Speed = 3;

    float m_LastUseSkillTime;

    protected override void OnInit(GameNetPackBasic? package)
    {
        base.OnInit(package);
        if (m_PlayerInfo is not { } info) return;
        CopyInfo(info);
        Pos = SnapToGround(TryGetValidPos(info.pos, out var walkable) ? walkable : info.pos);
        (ActorInfo.moveSpeed, ActorInfo.atkSpeed) = (Speed, 1);
        PutOnItems(info.itemDatas);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (m_PlayerInfo is not null) Fight();
    }

    void Fight()
    {
        if (SelectTarget is not { ActorInfo.serverDie: false }) SelectTarget = FindNearestEnemy();
        if (SelectTarget is not GActorFight target || Clocks.Game - m_LastUseSkillTime < SecondsBetweenSkills / ActorInfo.atkSpeed) return;
        if (SkillMgr is { DoingPrepareSkill: true } or { CurCastSkill.SkillCompelete: false }) return;
        int combo = nextComAtkIndex >= 0 && nextComAtkIndex < (JobSetup?.ComAtkIdList?.Length ?? 0) ? nextComAtkIndex : 0;
        if (GetCommonSkillID(combo) is not (> 0 and var id) || SkillMgr.Get(id) is not { skillInfo.config: { } row } skill) return;
        float reach = row.AtkDist * 0.5f;
        if (MathUtility.DistanceSqrtXZ(Pos, target.Pos) >= reach * reach) { MoveToTarget(target, reach, false); return; }
        StopPathFind();
        Forward = destForward = MathUtility.ForwardXZ(target.Pos, Pos);
        PlaySkillAnimation(GAStaticDefine.Act_Attack1 + combo);
        SkillMgr.CastSkill(ServerInstID, id, false);
        Hurt(target, skill);
        m_LastUseSkillTime = Clocks.Game;
    }

    GActor? FindNearestEnemy() =>
        GAMgr.Instance.GetGroupList(E_ActorGroup.Enemy)?.Where(static one => one is GActorFight { ActorInfo.serverDie: false })
        .MinBy(one => MathUtility.DistanceSqrtXZ(one.Pos, Pos));

    /// <summary>Only shows the damage. The stage decides what happens to the target.</summary>
    void Hurt(GActorFight target, Skill skill)
    {
        uint damage = 0;
        byte kind = 0;
        AttackHandler.CalculateDamage(this, target, skill, 0, ref damage, ref kind);
        skill.hurtClientList.Add(new()
        {
            ObjType = (byte)target.ActorType, ObjID = target.ServerInstID, clientInstID = target.ClientInstID,
            AttackType = kind, HurtHP = damage, CurHP = target.ActorInfo.Hp, CurHPEx = target.ActorInfo.HpEx,
        });
    }

    public override bool CanAtked() => false;
    public override bool CanBeSelected() => false;
    protected override void RefreshLifeBar(ulong hp) { }
    public override void OnHorse(bool upOrDown) { }
}
