using System.Collections;

/// <summary>A gate to another map. When the hero steps in, the server moves him. Other players aren't drawn while they stand in it.</summary>
public partial class MapTransfer : Component
{
    const int ChangesMap = 1, OpensWorldMap = 2;
    /// <summary>Squared distance.</summary>
    const float GateRangeSquared = 3;

    public int TransportID;
    public maptransportConfig? transportModel;

    readonly List<uint> m_InServerPlayerID = [];
    /// <summary>True if the hero has just arrived through this gate. He must leave it before it works again.</summary>
    bool isDisabled;
    /// <summary>True if the hero is in the gate but fights automatically or has a destination on this map. The gate then doesn't move him.</summary>
    bool isPassingBy;
    SFXController? gateEffect;

    /// <summary>Creates the gate at the position in its table row.</summary>
    internal static MapTransfer Create(maptransportConfig row)
    {
        var gateObject = new TreeObject($"{nameof(MapTransfer)} {row.TransportID}") { Layer = LayerUtility.MapTrigger };
        gateObject.At.Position = GActor.SnapToGround(new(row.OriginalPosX * 0.5f, 0, row.OriginalPosY * 0.5f));
        gateObject.Add<TriggerArea>(room => (room.Radius, room.Size) = (row.TransportDiameter * 0.5f, new(1, 10, 1)));
        var gate = gateObject.Add<MapTransfer>();
        if (row.PerformID > 0) gate.gateEffect = SFXPlayUtility.Instance.Play(row.PerformID, gateObject.At, 1);
        (gate.TransportID, gate.transportModel) = (row.TransportID, row);
        float range = row.TransportDiameter * 0.5f + 0.5f;
        gate.isDisabled = PlayerDatas.Instance.hero is { } hero && MathUtility.DistanceSqrtXZ(hero.Pos, gateObject.At.Position) < range * range;
        return gate;
    }

    protected override void OnFixedStep()
    {
        if (isPassingBy && PlayerDatas.Instance.hero is { State: E_ActorState.AutoRun } hero && !HasOtherDestination(hero)) EnterGate(hero);
        // A player who has gone through the gate may come back through it later.
        m_InServerPlayerID.RemoveAll(static id => GAMgr.Instance.GetBySID(id) is null);
        var actors = GAMgr.Instance.GetAll();
        // The list changes meanwhile, because a player's guard disappears and appears with him.
        for (int i = actors.Count - 1; i >= 0; i--)
        {
            if (i >= actors.Count || actors[i] is not GActorFight { Group: E_ActorGroup.Player } actor) continue;
            bool isInside = MathUtility.DistanceSqrtXZ(At.Position, actor.Pos) < GateRangeSquared,
                wasInside = m_InServerPlayerID.Contains(actor.ServerInstID);
            if (isInside == wasInside) continue;
            if (isInside) m_InServerPlayerID.Add(actor.ServerInstID); else m_InServerPlayerID.Remove(actor.ServerInstID);
            if (actor is GA_Player player) player.IsInGate = isInside;
            actor.ShowOrHideModel(!isInside);
            // The player may have chosen to see fewer others.
            if (!isInside) GAMgr.Instance.OnPlayerSyncCountChange();
        }
    }

    protected override void OnTouchEnter(TreeObject other)
    {
        if (isDisabled || PlayerDatas.Instance.hero is not { } hero) return;
        isPassingBy = HasOtherDestination(hero);
        if (!isPassingBy) EnterGate(hero);
    }

    /// <summary>True if the hero fights automatically or walks to a destination beside the gate.</summary>
    bool HasOtherDestination(GA_Hero hero) => hero.aiHandler.IsAuto()
        || hero.State == E_ActorState.AutoRun && !UserInputHandler.isTouched
            && MathUtility.DistanceSqrtXZ(hero.DestPos, At.Position) > GateRangeSquared;

    void EnterGate(GA_Hero hero)
    {
        if (transportModel is not { } row || GA_Hero.s_MapSwitching) return;
        isPassingBy = false;
        // A hero who is walking to the gate runs on to its middle. Otherwise he would slide there standing.
        if (hero.State != E_ActorState.AutoRun) hero.IdleImmediate();
        hero.Behaviour.StopKillUntilDieAI();
        if (row.TransportType == OpensWorldMap && !Vexal.UI.WindowCenter.Instance.IsOpen<Vexal.UI.WorldMapWin>())
        {
            MapTransferUtility.OpenWorldMap(hero);
            StartRoutine(MoveOutOfGate(row));
        }
        else if (row.TransportType != ChangesMap) return;
        else if (Vexal.UI.MapModel.Instance.CheckMapUnlocked(row.TargetMapID))
            GameNetSystem.Instance.SendToHeroServer(new C0807_tagCChangeMap { TransportID = (uint)TransportID });
    }

    protected override void OnTouchLeave(TreeObject other) => isDisabled = isPassingBy = false;

    /// <summary>Moves the hero out of the gate, so that he isn't in it when the player closes the world map.</summary>
    static IEnumerator MoveOutOfGate(maptransportConfig row)
    {
        yield return Waits.Seconds(1);
        if (PlayerDatas.Instance.hero is not { } hero) yield break;
        hero.InitBornPos((ushort)row.OutPosX, (ushort)row.OutPosY);
        hero.StopPathFind();
        MapTransferUtility.Instance.Clear();
        MapTransferUtility.Send_WorldTransfer(PlayerDatas.Instance.baseData.MapID, new(row.OutPosX, 0, row.OutPosY),
            MapTransferType.BigMapTransport, 255, 0);
    }

    protected override void OnDisabled()
    {
        m_InServerPlayerID.Clear();
        SFXPlayUtility.Instance.Release(gateEffect);
        gateEffect = null;
    }
}
