using Vexal.UI;

/// <summary>The hero's opponent in a duel that this client plays.</summary>
public partial class GA_PVPClientPlayer : GActorOtherPlayer
{
    /// <summary>Duels across servers open with this; nobody there is weaker than it asks.</summary>
    const int DuelFunction = FuncIds.Arena;
    const float Speed = 3.3333333f;
    const int NeedsTarget = 1;

    /// <summary>True: the hero has won.</summary>
    public static event Action<bool>? OnPVPResult;
    public static void Result(bool winOrLose) => Signals.RaiseEach(OnPVPResult, winOrLose);

    static bool doAILogic;
    /// <summary>Opponents fight, or wait.</summary>
    public static void AutoAI(bool startOrStop) => doAILogic = startOrStop;

    float m_LastAttackTime;
    DungeonModel? m_DungeonModel;

    static PlayerDatas Data => PlayerDatas.Instance;

    protected override void OnInit(GameNetPackBasic? package)
    {
        base.OnInit(package);
        LetClick();
        AdjustPos(Data.baseData.PosX, Data.baseData.PosY, true);
        (ActorInfo.moveSpeed, ActorInfo.atkSpeed, m_LastAttackTime) = (Speed, 1, 0);
        if (m_PlayerInfo is not { } info) return;
        Read(info);
        var least = FuncOpenLVConfig.Get(DuelFunction);
        ActorInfo.LV = (ushort)Math.Max(least?.LimitLV ?? 1, Data.baseData.LV - Chance.Int(10, 101));
        ActorInfo.realm = (uint)Math.Max(least?.LimiRealmLV ?? 0, Data.baseData.realmLevel - Chance.Int(3, 6));
        Wear(info.itemDatas.Where(static one => one.place is 1 or 2 or 4 or 13).ToArray());
        IdleImmediate();
    }

    protected override void OnUpdate()
    {
        if (ActorInfo.serverDie) return;
        base.OnUpdate();
        if (doAILogic && (m_DungeonModel ??= ModelCenter.Instance.GetModel<DungeonModel>()).dungeonFightStage == DungeonFightStage.Normal) Fight();
        if (ActorInfo.RealHp != 0) return;
        ActorInfo.serverDie = true;
        Result(true);
    }

    void Fight()
    {
        SelectTarget = Hero;
        if (Hero is not { ActorInfo.serverDie: false } hero || Clocks.Game - m_LastAttackTime < GA_PlayerClient.Pause / ActorInfo.atkSpeed) return;
        if (SkillMgr is { DoingPrepareSkill: true } or { CurCastSkill.SkillCompelete: false }) return;
        if (Choose() is not { skillInfo.config: { } row } skill) return;
        float reach = row.AtkDist * 0.5f;
        if (MathUtility.DistanceSqrtXZ(Pos, hero.Pos) >= reach * reach) { MoveToTarget(hero, reach, true); return; }
        StopPathFind();
        Forward = destForward = MathUtility.ForwardXZ(hero.Pos, Pos);
        bool aims = row.Tag % 10 == NeedsTarget;
        skill.targetPosition = aims ? hero.Pos : AimAhead(row);
        if (aims) skill.mainTarget = hero;
        SkillMgr.CastSkill(ServerInstID, skill.id, false);
        Act(row.Skillactmark);
        Hurt(hero, skill);
        m_LastAttackTime = Clocks.Game;
    }

    /// <summary>The first skill of his job that has rested, in the order in which such a hero would use them.</summary>
    Skill? Choose()
    {
        foreach (int id in JobSetup?.HangupSkillList ?? [])
            if (SkillMgr.Get(id) is { } skill && skill.IsValid()) return skill;
        return NextCommonSkill();
    }

    /// <summary>The last of his health the hero loses here and not on the server: the duel is this client's.</summary>
    void Hurt(GA_Hero hero, Skill skill)
    {
        uint damage = 0;
        byte kind = 0;
        AttackHandler.CalculateDamage(this, hero, skill, 0, ref damage, ref kind);
        damage = (uint)Math.Min(damage, hero.ActorInfo.Hp);
        ulong rest = hero.ActorInfo.Hp - damage;
        skill.hurtClientList.Add(new()
        {
            ObjType = (byte)hero.ActorType, ObjID = hero.ServerInstID, clientInstID = hero.ClientInstID,
            AttackType = kind, HurtHP = damage, CurHP = rest, RealHurtHP = damage, CurHPEx = hero.ActorInfo.HpEx,
        });
        hero.ActorInfo.SyncServerHp = rest;
        if (rest != 0 && damage != 0) GameNetSystem.Instance.SendInfo(new CB40E_tagCMRoleLostHP { LostHP = damage });
    }

    /// <summary>Both begin the next round whole.</summary>
    public static void Reset()
    {
        if (GAMgr.Instance.GetTypeList(E_ActorClassType.PVPClientPlayer) is [GA_PVPClientPlayer opponent, ..]) Restore(opponent);
        if (Hero is not { } hero) return;
        Data.FightRefreshPlayerHp((uint)Data.extersion.MaxHP);
        Restore(hero);
    }

    static void Restore(GActorPlayerBase one)
    {
        var info = one.ActorInfo;
        (info.serverDie, info.SyncServerHp, info.SyncServerHpEx) = (false, info.MaxHp, info.MaxHpEx);
        info.ResetHp((int)info.MaxHp, (short)info.MaxHpEx, -1, -1);
        one.IdleImmediate();
    }

    protected override void RefreshLifeBar(ulong hp) { if (Hero is { } hero && (hero.SelectTarget == this || ClientCrossServerOneVsOne.isClientCrossServerOneVsOne)) TellLife(); }
    public override void OnHorse(bool upOrDown) { }
}
