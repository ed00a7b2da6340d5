using System.Collections;

// Movement of actors. Other actors walk where the server says. The client moves the hero itself, so the server only corrects him.

public class H0501_tagObjMove : GameNetPackBasic
{
    [DWORD] public uint ObjID;
    [BYTE] public byte ObjType, MoveType;
    [WORD] public ushort Speed, StartPosX, StartPosY, DestPosX, DestPosY;
}

public class DTC0501_tagObjMove : DtcBasic<H0501_tagObjMove>
{
    /// <summary>Squared distance. A pet doesn't move if its new position is nearer than this.</summary>
    const float MinPetMoveSquared = 0.2f;
    /// <summary>Squared distance. A monster that is farther from the place where the server has it is put there.</summary>
    const float MaxDeviationSquared = 36;

    public override void Done(H0501_tagObjMove move)
    {
        if (GAMgr.Instance.GetBySID(move.ObjID) is not { } actor)
        {
            DebugEx.LogWarningFormat("DTC0501_tagObjMove => 找不到ID为: {0} 的对象", move.ObjID);
            return;
        }
        if (AdventureStage.IsInAdventureStage)
        {
            // The actor is outside of the scene in which the hero is. It has arrived when he comes back.
            actor.ActorInfo.serverBornPos = new(move.DestPosX, move.DestPosY);
            GAMgr.Instance.AddReJustPosActor(actor);
            return;
        }
        var goal = GActor.ToWorld(move.DestPosX, move.DestPosY);
        if (actor is GA_Pet && MathUtility.DistanceSqrtXZ(actor.Pos, goal) < MinPetMoveSquared) return;
        // The server doesn't report when another player arrives, so this method also ends the walk. Only the latest position counts; a player who
        // walked to all earlier ones first would fall behind.
        if (actor is GA_Player player) player.MoveToPosition(goal, 0, move.Speed, false);
        else if (actor is GActorNpcFight or GActorPlayerBase)
        {
            if (actor is GActorNpcFight monster) CorrectPosition(monster, move);
            actor.SetSpeed(move.Speed);
            actor.MoveToPosition(goal, 0, false);
        }
        if (move.ObjID == PlayerDatas.Instance.PlayerId) MapTransferUtility.Instance.Clear();
    }

    /// <summary>
    /// Bosses can leap or walk into a wall. From there the client finds no way back, while on the server the boss is already back at its spawn point.
    /// </summary>
    static void CorrectPosition(GActorNpcFight monster, H0501_tagObjMove move)
    {
        if (MathUtility.DistanceSqrtXZ(monster.Pos, GActor.ToWorld(move.StartPosX, move.StartPosY)) > MaxDeviationSquared)
            monster.InitBornPos(move.StartPosX, move.StartPosY);
    }
}

public class H0502_tagObjStopMove : GameNetPackBasic
{
    [DWORD] public uint ObjID;
    [BYTE] public byte ObjType;
    [WORD] public ushort PosX, PosY;
}

public class DTC0502_tagObjStopMove : DtcBasic<H0502_tagObjStopMove>
{
    const float CellSize = 0.5f;

    /// <summary>These positions are relative to the world's origin, not to the map's offset.</summary>
    public override void Done(H0502_tagObjStopMove stop)
    {
        if (GAMgr.Instance.GetBySID(stop.ObjID) is not { } actor) DebugEx.LogWarningFormat("DTC0502_tagObjStopMove => 找不到Id为: {0} 的npc", stop.ObjID);
        else if (actor is not GA_Hero) actor.MoveToPosition(new(stop.PosX * CellSize, actor.Pos.Y, stop.PosY * CellSize), 0, false);
    }
}

// The client starts and stops the hero itself, so it ignores this record and the next one.

public class H0503_tagPlayerMoveStart : GameNetPackBasic
{
    [WORD] public ushort SrcX, SrcY, DestX, DestY;
}

public class DTC0503_tagPlayerMoveStart : DtcUnneeded<H0503_tagPlayerMoveStart>;

public class H0504_tagPlayerMoveStop : GameNetPackBasic
{
    [WORD] public ushort PosX, PosY;
}

public class DTC0504_tagPlayerMoveStop : DtcUnneeded<H0504_tagPlayerMoveStop>;

/// <summary>The server has refused a step of the hero.</summary>
public class H0505_tagRoleMoveFail : GameNetPackBasic
{
    [WORD] public ushort PosX, PosY, DestPosX, DestPosY;
}

public class DTC0505_tagRoleMoveFail : DtcBasic<H0505_tagRoleMoveFail>
{
    public override void Done(H0505_tagRoleMoveFail record)
    {
        if (PlayerDatas.Instance.hero is { State: E_ActorState.AutoRun } hero) hero.StopPathFind();
    }
}

/// <summary>The server moves an object to another position. With reason 0 the object also stops what it was doing.</summary>
public class H0429_tagObjResetPos : GameNetPackBasic
{
    [DWORD] public uint ObjID;
    [BYTE] public byte ObjType;
    [WORD] public ushort PosX, PosY;
    [DWORD] public uint Reason;
}

public class DTC0429_tagObjResetPos : DtcBasic<H0429_tagObjResetPos>
{
    /// <summary>Squared distance. If the client's position differs by less, it isn't corrected.</summary>
    const float ToleranceSquared = 0.5f;
    const byte Standing = 1;

    /// <summary>Raised when the hero or another player has been moved, so that others can follow.</summary>
    public static event Action<H0429_tagObjResetPos>? ResetPlayerPosEvent;

    public override void Done(H0429_tagObjResetPos reset)
    {
        if (ClientDungeonStageUtility.isClientDungeon || GAMgr.Instance.GetBySID(reset.ObjID) is not { } actor) return;
        bool stopsActor = reset.Reason == 0;
        if (stopsActor && PlayerSitHandler.Instance.playerSitDict?.GetValueOrDefault(reset.ObjID, Standing) is null or Standing)
        {
            actor.IdleImmediate();
            actor.StopPathFind();
        }
        ApplyPosition(actor, reset);
        if (actor is GA_Hero hero) { StopHero(hero, reset); return; }
        if (actor is GActorOtherPlayer player && (stopsActor || actor is GA_PlayerXMZZ or GA_NpcFightZZPlayer)) player.ClearAllCMD();
        if (actor is GA_Player) Signals.RaiseEach(ResetPlayerPosEvent, reset);
    }

    static void ApplyPosition(GActor actor, H0429_tagObjResetPos reset)
    {
        if (actor is GA_Pet)
        {
            actor.StopPathFind();
            actor.Idle();
        }
        if (actor.ActorType == GameObjType.gotNPC) actor.AdjustPos(reset.PosX, reset.PosY, true);
        else if (actor is GActorFight player && MathUtility.DistanceSqrtXZ(actor.Pos, GActor.ToWorld(reset.PosX, reset.PosY)) > ToleranceSquared)
            DTC0401_tagPlayerMapInit.MoveToMapPosition(player, reset.PosX, reset.PosY);
    }

    static void StopHero(GA_Hero hero, H0429_tagObjResetPos reset)
    {
        hero.StopRush();
        (hero.SelectTarget, hero.LockTarget) = (null, null);
        VexalGame.Instance.StartRoutine(ContinueTrip());
        Signals.RaiseEach(ResetPlayerPosEvent, reset);
        GA_Hero.recordServerPos = new(reset.PosX, 0, reset.PosY);
    }

    /// <summary>After a short pause the hero continues his trip from the new position.</summary>
    static IEnumerator ContinueTrip()
    {
        yield return WaitingForSecondConst.WaitMS500;
        MapTransferUtility.Instance.ContinueTrip();
        // The next jump may already have begun.
        if (!GA_Hero.s_Flying) GA_Hero.s_MapSwitching = false;
    }
}
