using System.Collections;

// Others walk where the server says; the hero walks by himself and is only corrected.

public class H0501_tagObjMove : GameNetPackBasic
{
    [DWORD] public uint ObjID;
    [BYTE] public byte ObjType, MoveType;
    [WORD] public ushort Speed, StartPosX, StartPosY, DestPosX, DestPosY;
}

public class DTC0501_tagObjMove : DtcBasic<H0501_tagObjMove>
{
    /// <summary>Squared: a pet so near to its goal stays where it is.</summary>
    const float AtHeel = 0.2f;

    public override void Done(H0501_tagObjMove move)
    {
        if (GAMgr.Instance.GetBySID(move.ObjID) is not { } actor)
        {
            DebugEx.LogWarningFormat("DTC0501_tagObjMove => 找不到ID为: {0} 的对象", move.ObjID);
            return;
        }
        var goal = GActor.ToWorld(move.DestPosX, move.DestPosY);
        if (actor is GA_Pet && MathUtility.DistanceSqrtXZ(actor.Pos, goal) < AtHeel) return;
        // Nobody else will tell another player that he has arrived. The latest word counts: whoever walked to all places after each other would fall behind.
        if (actor is GA_Player player) player.MoveToPosition(goal, 0, move.Speed, false);
        else if (actor is GActorNpcFight or GActorPlayerBase)
        {
            actor.SetSpeed(move.Speed);
            actor.MoveToPosition(goal, 0, false);
        }
        if (move.ObjID == PlayerDatas.Instance.PlayerId) MapTransferUtility.Instance.Clear();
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
    const float Cell = 0.5f;

    /// <summary>These places count from the world's beginning, not from the map's.</summary>
    public override void Done(H0502_tagObjStopMove stop)
    {
        if (GAMgr.Instance.GetBySID(stop.ObjID) is not { } actor) DebugEx.LogWarningFormat("DTC0502_tagObjStopMove => 找不到Id为: {0} 的npc", stop.ObjID);
        else if (actor is not GA_Hero) actor.MoveToPosition(new(stop.PosX * Cell, actor.Pos.Y, stop.PosY * Cell), 0, false);
    }
}

// The hero knows himself that he sets out and stops.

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

/// <summary>The server refuses a step of the hero.</summary>
public class H0505_tagRoleMoveFail : GameNetPackBasic
{
    [WORD] public ushort PosX, PosY, DestPosX, DestPosY;
}

public class DTC0505_tagRoleMoveFail : DtcBasic<H0505_tagRoleMoveFail>
{
    public override void Done(H0505_tagRoleMoveFail refused)
    {
        if (PlayerDatas.Instance.hero is { State: E_ActorState.AutoRun } hero) hero.StopPathFind();
    }
}

/// <summary>The server puts an object where it belongs; with reason 0 the object also stops what it was doing.</summary>
public class H0429_tagObjResetPos : GameNetPackBasic
{
    [DWORD] public uint ObjID;
    [BYTE] public byte ObjType;
    [WORD] public ushort PosX, PosY;
    [DWORD] public uint Reason;
}

public class DTC0429_tagObjResetPos : DtcBasic<H0429_tagObjResetPos>
{
    /// <summary>Squared: the server and the client need not agree better.</summary>
    const float Agreed = 0.5f;
    const byte Standing = 1;

    /// <summary>The hero or another player stands elsewhere now; whoever follows him hears of it.</summary>
    public static event Action<H0429_tagObjResetPos>? ResetPlayerPosEvent;

    public override void Done(H0429_tagObjResetPos reset)
    {
        if (ClientDungeonStageUtility.isClientDungeon || GAMgr.Instance.GetBySID(reset.ObjID) is not { } actor) return;
        bool ordinary = reset.Reason == 0;
        if (ordinary && PlayerSitHandler.Instance.playerSitDict?.GetValueOrDefault(reset.ObjID, Standing) is null or Standing)
        {
            actor.IdleImmediate();
            actor.StopPathFind();
        }
        Place(actor, reset);
        if (actor is GA_Hero hero) { Calm(hero, reset); return; }
        if (actor is GActorOtherPlayer player && (ordinary || actor is GA_PlayerXMZZ or GA_NpcFightZZPlayer)) player.ClearAllCMD();
        if (actor is GA_Player) Signals.RaiseEach(ResetPlayerPosEvent, reset);
    }

    static void Place(GActor actor, H0429_tagObjResetPos reset)
    {
        if (actor is GA_Pet)
        {
            actor.StopPathFind();
            actor.Idle();
        }
        if (actor.ActorType == GameObjType.gotNPC) actor.AdjustPos(reset.PosX, reset.PosY, true);
        else if (actor is GActorFight player && MathUtility.DistanceSqrtXZ(actor.Pos, GActor.ToWorld(reset.PosX, reset.PosY)) > Agreed)
            DTC0401_tagPlayerMapInit.Place(player, reset.PosX, reset.PosY);
    }

    static void Calm(GA_Hero hero, H0429_tagObjResetPos reset)
    {
        hero.StopRush();
        (hero.SelectTarget, hero.LockTarget) = (null, null);
        VexalGame.Instance.StartRoutine(GoOn());
        Signals.RaiseEach(ResetPlayerPosEvent, reset);
        GA_Hero.recordServerPos = new(reset.PosX, 0, reset.PosY);
    }

    /// <summary>A trip to somebody goes on from the new place.</summary>
    static IEnumerator GoOn()
    {
        yield return WaitingForSecondConst.WaitMS500;
        MapTransferUtility.Instance.GoOn();
        GA_Hero.s_MapSwitching = false;
    }
}
