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

    /// <summary>
    /// Names and the icons of drops are drawn above all actors. A click on one isn't meant for what stands behind it. The name of a drop is wide and
    /// often covers a monster, so only its icon counts here.
    /// </summary>
    void ITakesClick.OnClick(PointerEvent at)
    {
        if (Vexal.UI.Overheads.FindNamedActor(at.Position) is { } named) named.Click();
        else if (DropItemManager.FindPlace(at.Position, onlyIcon: true) is not null) UserInputHandler.ClickGround(at.Position);
        else Click();
    }

    internal void Click()
    {
        // A boss's entrance hides the world in which the player clicks.
        if (!BossShowModel.BossShowing && GAMgr.Instance.GetBySID(ownerSID) is IOtherSelectable selectable && selectable.CanBeSelected())
            selectable.OnClick();
    }
}
