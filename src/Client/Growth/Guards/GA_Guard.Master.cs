using System.Collections;
using Vexal.UI;

// Reactions to events of the owner: death, revival, teleport and map change.
public partial class GA_Guard
{
    static PlayerDeadModel DeathModel => PlayerDeadModel.Instance;

    void SetListening(bool on)
    {
        DeathModel.AllPlayerDieEvent -= AllPlayerDieEvent;
        DeathModel.AllPlayerRebornEvent -= AllPlayerRebornEvent;
        DTC0429_tagObjResetPos.ResetPlayerPosEvent -= ResetPlayerPosEvent;
        StageLoad.Instance.onStageLoadFinish -= OnStageLoadFinish;
        DTC0102_tagCDBPlayer.afterPlayerDataInitializeEvent -= ResetNextFrame;
        DTCA112_tagMCDBPlayer.playerInitEvent -= Reset;
        if (!on) return;
        DeathModel.AllPlayerDieEvent += AllPlayerDieEvent;
        DeathModel.AllPlayerRebornEvent += AllPlayerRebornEvent;
        DTC0429_tagObjResetPos.ResetPlayerPosEvent += ResetPlayerPosEvent;
        if (!IsHeroControl) return;
        StageLoad.Instance.onStageLoadFinish += OnStageLoadFinish;
        DTC0102_tagCDBPlayer.afterPlayerDataInitializeEvent += ResetNextFrame;
        DTCA112_tagMCDBPlayer.playerInitEvent += Reset;
    }

    void AllPlayerDieEvent(uint playerId) { if (playerId == targetPlayerId) IsPlayerDie = true; }

    void AllPlayerRebornEvent(H0419_tagPlayerReborn revival)
    {
        if (revival.PlayerID == targetPlayerId) Reappear(GActor.ToWorld(revival.PosX, revival.PosY));
    }

    void Reappear(Vector3 position)
    {
        (IsPlayerDie, IsStateActive) = (false, true);
        if (Animator is { } machine) machine.Enabled = true;
        SetPosition(position.X, position.Z);
    }

    void ResetPlayerPosEvent(H0429_tagObjResetPos reset)
    {
        if (reset.ObjID != targetPlayerId || targetPlayer is not { } owner || !IsTooFarFrom(owner)) return;
        var position = ToWorld(reset.PosX, reset.PosY);
        SetPosition(position.X, position.Z);
    }

    bool IsTooFarFrom(GActor owner) => MathUtility.DistanceSqrtXZ(Pos, owner.Pos) > Settings.resetDistance * Settings.resetDistance;

    /// <summary>After a reconnect: if the hero has revived in the meantime, the guard reappears.</summary>
    void Reset() { if (guardState == GuardState.Inter && PlayerDatas.Instance.hero is { ActorInfo.serverDie: false } hero) Reappear(hero.Pos); }

    void ResetNextFrame() => VexalGame.Instance.StartRoutine(RunNextFrame(Reset));

    void OnStageLoadFinish()
    {
        if (Body is null) return;
        VexalGame.Instance.StartRoutine(RunNextFrame(() =>
        {
            if (targetPlayer is not { } owner || Body is null) return;
            if (IsTooFarFrom(owner)) SetPosition(owner.Pos.X, owner.Pos.Z);
            if (m_SFXController.IfAlive() is not { Owner.IsActiveInTree: true }) ShowBodyEffect();
        }));
    }

    static IEnumerator RunNextFrame(Action action)
    {
        yield return null;
        action();
    }
}
