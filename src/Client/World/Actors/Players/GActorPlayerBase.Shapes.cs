// Hiding and polymorph of players.
public abstract partial class GActorPlayerBase
{
    /// <summary>The guard and the aura are hidden together with the player.</summary>
    public override void ShowOrHideModel(bool show)
    {
        if (ShowOrHide == show) return;
        if (!show)
        {
            SwitchGuard(0);
            RlsLingGenEffect();
        }
        base.ShowOrHideModel(show);
    }

    /// <summary>A player with another model can't ride.</summary>
    public override void Polymorph(bool doOrNo, int npcID)
    {
        if (doOrNo) Dismount();
        base.Polymorph(doOrNo, npcID);
        if (ActorInfo.serverDie) LieDead(); else if (!doOrNo) Idle();
    }

    /// <summary>Puts the new model of a dead player on the ground, without the fall and its sound.</summary>
    void LieDead()
    {
        const float end = 1;
        NextAction = GAStaticDefine.Act_Dead;
        Play(GAStaticDefine.State_DeadHash, end);
    }
}
