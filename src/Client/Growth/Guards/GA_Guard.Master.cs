using System.Collections;
using Vexal.UI;

// Reactions to events of the owner: death, revival, teleport and map change.
public partial class GA_Guard
{
    static PlayerDeadModel Deaths => PlayerDeadModel.Instance;

    void Listen(bool on)
    {
        Deaths.AllPlayerDieEvent -= AllPlayerDieEvent;
        Deaths.AllPlayerRebornEvent -= AllPlayerRebornEvent;
        DTC0429_tagObjResetPos.ResetPlayerPosEvent -= ResetPlayerPosEvent;
        StageLoad.Instance.onStageLoadFinish -= OnStageLoadFinish;
        DTC0102_tagCDBPlayer.afterPlayerDataInitializeEvent -= ResetNextFrame;
        DTCA112_tagMCDBPlayer.playerInitEvent -= Reset;
        if (!on) return;
        Deaths.AllPlayerDieEvent += AllPlayerDieEvent;
        Deaths.AllPlayerRebornEvent += AllPlayerRebornEvent;
        DTC0429_tagObjResetPos.ResetPlayerPosEvent += ResetPlayerPosEvent;
        if (!IsHeroControl) return;
        StageLoad.Instance.onStageLoadFinish += OnStageLoadFinish;
        DTC0102_tagCDBPlayer.afterPlayerDataInitializeEvent += ResetNextFrame;
        DTCA112_tagMCDBPlayer.playerInitEvent += Reset;
    }

    void AllPlayerDieEvent(uint playerId) { if (playerId == targetPlayerId) IsPlayerDie = true; }

    void AllPlayerRebornEvent(H0419_tagPlayerReborn life) { if (life.PlayerID == targetPlayerId) ComeBack(GActor.ToWorld(life.PosX, life.PosY)); }

    void ComeBack(Vector3 place)
    {
        (IsPlayerDie, IsStateActive) = (false, true);
        if (Animator is { } machine) machine.Enabled = true;
        SetPosition(place.X, place.Z);
    }

    void ResetPlayerPosEvent(H0429_tagObjResetPos reset)
    {
        if (reset.ObjID != targetPlayerId || targetPlayer is not { } master || !LeftBehind(master)) return;
        var place = ToWorld(reset.PosX, reset.PosY);
        SetPosition(place.X, place.Z);
    }

    bool LeftBehind(GActor master) => MathUtility.DistanceSqrtXZ(Pos, master.Pos) > Ways.resetDistance * Ways.resetDistance;

    /// <summary>After a reconnect: if the hero has revived in the meantime, the guard reappears.</summary>
    void Reset() { if (guardState == GuardState.Inter && PlayerDatas.Instance.hero is { ActorInfo.serverDie: false } hero) ComeBack(hero.Pos); }

    void ResetNextFrame() => VexalGame.Instance.StartRoutine(NextFrame(Reset));

    void OnStageLoadFinish()
    {
        if (Body is null) return;
        VexalGame.Instance.StartRoutine(NextFrame(() =>
        {
            if (targetPlayer is not { } master || Body is null) return;
            if (LeftBehind(master)) SetPosition(master.Pos.X, master.Pos.Z);
            if (m_SFXController.Live() is not { Owner.ActiveInTree: true }) ShowBodyEffect();
        }));
    }

    static IEnumerator NextFrame(Action act)
    {
        yield return null;
        act();
    }
}
