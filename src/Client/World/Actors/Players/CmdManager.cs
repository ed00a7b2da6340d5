/// <summary>An action that the server has ordered an actor to do.</summary>
public abstract class CmdBase
{
    protected bool m_Finished;

    public bool Finished() => m_Finished;
    /// <summary>Reads the data of the action from the record.</summary>
    public abstract void Init(GameNetPackBasic netPack);
    /// <summary>Called every frame until the action has finished.</summary>
    public abstract void Update();
}

/// <summary>Runs the actions of an actor one after the other, because the server can send them faster than the animations play.</summary>
public class CmdManager
{
    readonly Queue<CmdBase> m_CmdList = [];
    CmdBase? m_CurrentCmd;

    public void Enqueue(CmdBase cmd) => m_CmdList.Enqueue(cmd);

    [PublicApi] public void ReplaceCurrent(CmdBase cmd)
    {
        m_CmdList.Clear();
        m_CurrentCmd = cmd;
    }

    public void Update()
    {
        if (m_CurrentCmd is null && !m_CmdList.TryDequeue(out m_CurrentCmd)) return;
        m_CurrentCmd.Update();
        if (m_CurrentCmd?.Finished() == true) m_CurrentCmd = m_CmdList.Count > 0 ? m_CmdList.Dequeue() : null;
    }

    /// <summary>The current action continues.</summary>
    public void Clear() => m_CmdList.Clear();
}

/// <summary>
/// Walks to a position after all earlier actions. No record uses it at the moment, because actors would fall behind if they finished every walk.
/// </summary>
public class Cmd0501 : CmdBase
{
    const float ArrivedSquared = 0.5f;
    /// <summary>After so many seconds the actor gives up and continues with its next action.</summary>
    const float MaxSeconds = 10;

    uint ObjID;
    float speed, startTime;
    Vector3 m_TargetPosition;

    public override void Init(GameNetPackBasic netPack)
    {
        if (netPack is H0501_tagObjMove move)
            (ObjID, speed, m_TargetPosition) = (move.ObjID, move.Speed, GActor.ToWorld(move.DestPosX, move.DestPosY));
    }

    public override void Update()
    {
        m_Finished = true;
        if (m_TargetPosition == default || GAMgr.Instance.GetBySID(ObjID) is not GActorFight { ActorInfo.serverDie: false } mover) return;
        if (mover.SkillMgr.CurCastSkill is { SkillCompelete: false }) { m_Finished = false; return; }
        if (MathUtility.DistanceSqrtXZ(mover.Pos, m_TargetPosition) >= ArrivedSquared && (startTime == 0 || Clocks.Real - startTime < MaxSeconds))
        {
            if (startTime == 0) StartWalk(mover);
            m_Finished = false;
            return;
        }
        (mover as GActorPlayerBase)?.StopRush();
    }

    void StartWalk(GActorFight mover)
    {
        startTime = Clocks.Real;
        // The server doesn't report when another player arrives. This method also ends the walk.
        if (mover is GA_Player player) player.MoveToPosition(m_TargetPosition, 0, speed, false);
        else
        {
            mover.SetSpeed((uint)speed);
            mover.MoveToPosition(m_TargetPosition, 0, false);
        }
    }
}

/// <summary>Attacks once. No record uses it at the moment, because attacks are shown at once.</summary>
[PublicApi] public class Cmd0602 : CmdBase
{
    const int AttackSkillId = 10016, AttackActionMark = 10;

    H0602_tagObjBaseAttack? attackRecord;
    bool hasAttacked;

    public override void Init(GameNetPackBasic netPack) => attackRecord = netPack as H0602_tagObjBaseAttack;

    public override void Update()
    {
        m_Finished = true;
        if (attackRecord is null || GAMgr.Instance.GetBySID(attackRecord.AttackerID) is not GActorFight attacker
            || GAMgr.Instance.GetBySID(attackRecord.ObjID) is not GActorFight target) return;
        if (attacker.State == E_ActorState.AutoRun) attacker.StopPathFind();
        if (!hasAttacked) StartAttack(attacker, target);
        (m_Finished, hasAttacked) = (hasAttacked && attacker.SkillMgr.CurCastSkill is not { SkillCompelete: false }, true);
    }

    void StartAttack(GActorFight attacker, GActorFight target)
    {
        attacker.Forward = attacker.destForward = MathUtility.ForwardXZ(target.Pos, attacker.Pos);
        attacker.SelectTarget = target;
        attacker.SkillMgr.CastSkill(attackRecord!.AttackerID, AttackSkillId, true);
        attacker.PlaySkillAnimation(AttackActionMark);
    }
}

/// <summary>Uses a skill. The skill counts as soon as the record arrives, but its animation plays after the earlier actions.</summary>
public class Cmd0614 : CmdBase
{
    /// <summary>NPC type. Actors don't turn to ghosts.</summary>
    const int Ghost = 4;

    int m_SkillID = -1;
    uint m_TargetServerID;
    Vector3 m_TargetPosition;
    GActorFight? m_Owner;

    public override void Init(GameNetPackBasic netPack)
    {
        if (netPack is not H0614_tagUseSkillPos cast) return;
        (m_SkillID, m_TargetPosition) = (cast.SkillID, GActor.ToWorld(cast.PosX, cast.PosY));
        m_TargetServerID = cast.HurtList is [{ ObjID: var first }, ..] ? first : 0;
        m_Owner = GAMgr.Instance.GetBySID(cast.ObjID) as GActorFight;
        m_Owner?.SkillMgr.CastSkill(cast.ObjID, cast.SkillID, true);
    }

    public override void Update()
    {
        m_Finished = true;
        if (m_SkillID == -1 || m_Owner is not { ActorInfo.serverDie: false } owner || SkillConfig.Get(m_SkillID) is not { } row) return;
        if (owner is GA_Player or GA_NpcFightSgzcZZ)
        {
            if (owner.State == E_ActorState.AutoRun) owner.StopPathFind();
            ((GActorPlayerBase)owner).StopRush();
        }
        var goal = GActor.TryGetValidPos(m_TargetPosition, out var walkable) ? walkable : m_TargetPosition;
        if (owner.SkillMgr.Get(m_SkillID) is { } skill) skill.targetPosition = goal with { Y = owner.Pos.Y };
        bool isTargetGhost = GAMgr.Instance.GetBySID(m_TargetServerID) is GActorNpcFight { NpcConfig.NPCType: Ghost };
        if (row.CastTime == 0 && !isTargetGhost) owner.Forward = owner.destForward = MathUtility.ForwardXZ(goal, owner.Pos);
        owner.PlaySkillAnimation(row.Skillactmark);
    }
}

/// <summary>Dashes to a position, for two seconds at most.</summary>
public class CmdB402 : CmdBase
{
    const float MaxSeconds = 2, ArrivedSquared = 0.5f;

    uint m_PlayerID;
    Vector3 m_TargetPostion;
    float m_LimitTime;

    public override void Init(GameNetPackBasic netPack)
    {
        if (netPack is HB402_tagMCRush rush)
            (m_PlayerID, m_TargetPostion, m_LimitTime) = (rush.ID, GActor.ToWorld(rush.PosX, rush.PosY), Clocks.Real);
    }

    public override void Update()
    {
        m_Finished = true;
        if (m_TargetPostion == default || GAMgr.Instance.GetBySID(m_PlayerID) is not GActorPlayerBase { ActorInfo.serverDie: false } player) return;
        float distanceSquared = MathUtility.DistanceSqrtXZ(player.Pos, m_TargetPostion);
        player.StartRush();
        player.MoveToPosition(m_TargetPostion, 0, false);
        m_Finished = distanceSquared < ArrivedSquared || Clocks.Real - m_LimitTime > MaxSeconds;
        if (m_Finished) player.StopRush();
    }
}
