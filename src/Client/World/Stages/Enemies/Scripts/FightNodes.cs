// Script steps that control how a monster fights, or that wait for an event of the fight.

/// <summary>The monster doesn't use its normal attack until <see cref="PN_AutoAI"/>.</summary>
public class PN_CommonAttack(GA_NpcClientFightNorm npc, int param) : ProcessNode(npc, param)
{
    public override void Init() => m_Target.lockCommonAtk = true;
}

/// <summary>The monster uses this skill next. A skill that doesn't exist is skipped, because the script would wait for it forever.</summary>
public class PN_CastSkill(GA_NpcClientFightNorm npc, int param) : ProcessNode(npc, param)
{
    public override void Init() => m_Target.lockSkillID = intParam;
    public override bool IsOver() => m_Target.SkillMgr.CurCastSkill?.id == intParam || SkillConfig.Get(intParam) is null;
    public override void UnInit() => m_Target.lockSkillID = -1;
}

/// <summary>From now on the AI decides alone again.</summary>
public class PN_AutoAI(GA_NpcClientFightNorm npc, int param) : ProcessNode(npc, param)
{
    public override void Init() => m_Target.AutoAI();
}

public class PN_BeAttackCount(GA_NpcClientFightNorm npc, int param) : ProcessNode(npc, param)
{
    int count;

    public override void Init()
    {
        count = 0;
        m_Target.OnAttacked += Count;
    }

    void Count() => count++;
    public override bool IsOver() => count >= intParam;
    public override void UnInit() => m_Target.OnAttacked -= Count;
}

public class PN_AttackCount(GA_NpcClientFightNorm npc, int param) : ProcessNode(npc, param)
{
    int count;

    public override void Init()
    {
        count = 0;
        m_Target.OnAttackObj += Count;
    }

    void Count(uint sid, int skill) => count++;
    public override bool IsOver() => count >= intParam;
    public override void UnInit() => m_Target.OnAttackObj -= Count;
}

/// <summary>Waits until the monster's health has fallen to this percentage.</summary>
public class PN_HpPer(GA_NpcClientFightNorm npc, int param) : ProcessNode(npc, param)
{
    readonly float m_Per = param * 0.01f;

    public override bool IsOver() => m_Target.ActorInfo.RealHp <= (ulong)(m_Per * m_Target.ActorInfo.RealMaxHp);
}

public class PN_LockHp(GA_NpcClientFightNorm npc, int param) : ProcessNode(npc, param)
{
    public override void Init() => m_Target.LockHp(intParam < 1 ? 0 : intParam * 0.01f);
}

public class PN_WaitTime(GA_NpcClientFightNorm npc, int param) : ProcessNode(npc, param)
{
    float m_StartTime;

    public override void Init() => m_StartTime = Clocks.Game;
    public override bool IsOver() => (int)((Clocks.Game - m_StartTime) * 1000) > intParam;
}

public class PN_StopAI(GA_NpcClientFightNorm npc, int param) : ProcessNode(npc, param)
{
    public override void Init() => m_Target.isStopAI = intParam == 1;
}

public class PN_ChangeHitSound(GA_NpcClientFightNorm npc, int param) : ProcessNode(npc, param)
{
    public override void Init() => m_Target.hitSoundId = intParam;
}

/// <summary>Turns the hero's automatic fighting on (1) or off.</summary>
public class PN_StartPlayerAI(GA_NpcClientFightNorm npc, int param) : ProcessNode(npc, param)
{
    public override void Init()
    {
        if (PlayerDatas.Instance.hero is not { } hero) return;
        if (intParam == 1) { hero.Behaviour.StartHandupAI(); return; }
        hero.Behaviour.StopKillUntilDieAI();
        hero.Behaviour.StopHandupAI(false);
    }
}

/// <summary>The monster plays its death and stays visible. The script continues, because the monster doesn't count as dead yet.</summary>
public class PN_DieNoFall(GA_NpcClientFightNorm npc, int param) : ProcessNode(npc, param)
{
    public override void Init()
    {
        m_Target.dieNoFall = true;
        m_Target.Die();
    }
}

public class PN_Die(GA_NpcClientFightNorm npc, int param) : ProcessNode(npc, param)
{
    public override void Init() => Kill(m_Target);

    internal static void Kill(GA_NpcClientFightNorm npc)
    {
        npc.ActorInfo.serverDie = true;
        GAMgr.Instance.ServerDie(npc.ServerInstID);
        npc.Die();
        GAMgr.Instance.DoDelayDie(npc);
        if (npc.belongEventID != -1) ClientSceneManager.Instance.NpcDead(npc.belongEventID, npc, npc.NpcConfig?.NPCID ?? 0);
    }
}

/// <summary>Removes a monster that has died with <see cref="PN_DieNoFall"/>.</summary>
public class PN_FallAndRelease(GA_NpcClientFightNorm npc, int param) : ProcessNode(npc, param)
{
    public override void Init()
    {
        m_Target.dieNoFall = false;
        (m_Target.ActorInfo.SyncServerHp, m_Target.ActorInfo.SyncServerHpEx) = (0, 0);
        m_Target.ActorInfo.ReduceHp(GActorInfo.FullHp);
        if (PlayerDatas.Instance.hero is { } hero && hero.SelectTarget == m_Target) hero.SelectTarget = null;
        PN_Die.Kill(m_Target);
    }
}
