using Vexal.UI;

/// <summary>
/// The hero's opponent in a duel that this client simulates. <see cref="DuelOpponentAI"/> decides what the opponent does, and
/// GA_PVPClientPlayer.Fight.cs carries it out.
/// </summary>
public partial class GA_PVPClientPlayer : GActorOtherPlayer
{
    const float Speed = 3.3333333f;

    /// <summary>Raised at the end of a round or duel. True if the hero has won.</summary>
    public static event Action<bool>? OnPVPResult;
    public static void Result(bool winOrLose) => Signals.RaiseEach(OnPVPResult, winOrLose);

    static bool doAILogic;
    /// <summary>Starts or stops the actions of simulated opponents.</summary>
    public static void AutoAI(bool startOrStop) => doAILogic = startOrStop;

    static DungeonModel Dungeons => DungeonModel.Instance;
    static PlayerDatas Data => PlayerDatas.Instance;

    protected override void OnInit(GameNetPackBasic? package)
    {
        base.OnInit(package);
        AddClickArea();
        AdjustPos(Data.baseData.PosX, Data.baseData.PosY, true);
        (ActorInfo.moveSpeed, ActorInfo.atkSpeed) = (Speed, 1);
        Begin();
        if (m_PlayerInfo is not { } info) return;
        CopyInfo(info);
        // The opponent's level and realm are never below those that unlock the arena.
        var requirement = FuncOpenLVConfig.Get(FuncIds.Arena);
        ActorInfo.LV = (ushort)Math.Max(requirement?.LimitLV ?? 1, Data.baseData.LV - Chance.Int(10, 101));
        ActorInfo.realm = (uint)Math.Max(requirement?.LimiRealmLV ?? 0, Data.baseData.realmLevel - Chance.Int(3, 6));
        PutOnItems(info.itemDatas.Where(static one => one.place is 1 or 2 or 4 or 13).ToArray());
        IdleImmediate();
    }

    protected override void OnUnit()
    {
        End();
        base.OnUnit();
    }

    protected override void OnUpdate()
    {
        if (ActorInfo.serverDie) return;
        base.OnUpdate();
        if (doAILogic && Dungeons.dungeonFightStage == DungeonFightStage.Normal) UpdateFight();
        if (ActorInfo.RealHp != 0) return;
        ActorInfo.serverDie = true;
        Result(true);
    }

    /// <summary>Restores the health of both fighters for the next round.</summary>
    public static void Reset()
    {
        if (GAMgr.Instance.GetTypeList(E_ActorClassType.PVPClientPlayer) is [GA_PVPClientPlayer opponent, ..]) Restore(opponent);
        if (Hero is not { } hero) return;
        Data.FightRefreshPlayerHp((uint)Data.extersion.MaxHP);
        Restore(hero);
    }

    static void Restore(GActorPlayerBase fighter)
    {
        var info = fighter.ActorInfo;
        (info.serverDie, info.SyncServerHp, info.SyncServerHpEx) = (false, info.MaxHp, info.MaxHpEx);
        info.ResetHp((int)info.MaxHp, (short)info.MaxHpEx, -1, -1);
        fighter.IdleImmediate();
    }

    public override bool CanAtked() => !ActorInfo.serverDie && !IsShielded;
    protected override void RefreshLifeBar(ulong hp) { if (Hero is { } hero && (hero.SelectTarget == this || ClientCrossServerOneVsOne.isClientCrossServerOneVsOne)) NotifyHealth(); }
    public override void OnHorse(bool upOrDown) { }
}
