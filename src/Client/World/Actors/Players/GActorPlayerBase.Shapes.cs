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
        if (!doOrNo) Idle();
    }
}
