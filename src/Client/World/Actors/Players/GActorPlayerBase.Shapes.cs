// Hidden, and in somebody else's shape.
public abstract partial class GActorPlayerBase
{
    /// <summary>His companions go with him.</summary>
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

    /// <summary>Nobody rides in another shape.</summary>
    public override void Polymorph(bool doOrNo, int npcID)
    {
        if (doOrNo) GetDown();
        base.Polymorph(doOrNo, npcID);
        if (!doOrNo) Idle();
    }
}
