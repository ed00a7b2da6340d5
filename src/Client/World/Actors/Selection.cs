/// <summary>Somebody whom the hero can choose, for a fight or a talk.</summary>
public interface IOtherSelectable
{
    void OnSelect();
    void OnClick();
    void OnUnSelect();
    bool CanBeSelected();
}

/// <summary>Takes the player's click for the actor whose root it stands on.</summary>
public partial class Evt_PlayerClick : Component, ITakesClick
{
    public uint ownerSID;

    void ITakesClick.OnClick(PointerEvent at) { if (GAMgr.Instance.GetBySID(ownerSID) is IOtherSelectable one && one.CanBeSelected()) one.OnClick(); }
}
