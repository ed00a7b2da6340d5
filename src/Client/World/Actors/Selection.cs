/// <summary>An actor that the player can click on and select.</summary>
public interface IOtherSelectable
{
    void OnSelect();
    void OnClick();
    void OnUnSelect();
    bool CanBeSelected();
}

/// <summary>Added to an actor's root. Passes the player's clicks on to the actor.</summary>
public partial class Evt_PlayerClick : Component, ITakesClick
{
    public uint ownerSID;

    /// <summary>Names are drawn above all actors. A click on one isn't meant for what stands behind it.</summary>
    void ITakesClick.OnClick(PointerEvent at) => (Vexal.UI.Overheads.FindNamedActor(at.Position) ?? this).Click();

    internal void Click()
    {
        // A boss's entrance hides the world in which the player clicks.
        if (!BossShowModel.BossShowing && GAMgr.Instance.GetBySID(ownerSID) is IOtherSelectable selectable && selectable.CanBeSelected())
            selectable.OnClick();
    }
}
