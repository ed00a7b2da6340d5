// The small companion that he wears.
public abstract partial class GActorPlayerBase
{
    /// <summary>By the item that called him; 0 for none.</summary>
    public uint GuardID { get; protected set; }

    /// <summary>The server counts him as a hundred times his master and one.</summary>
    uint GuardSid => ServerInstID * 100 + 1;

    /// <summary>Calls the guard who belongs to the item; 0 sends him away. Nobody sees the guard of one who is hidden.</summary>
    public void SwitchGuard(uint guardID)
    {
        var actors = GAMgr.Instance;
        var present = actors.GetBySID(GuardSid) as GA_Guard;
        if (present is not null && guardID == GuardID && ShowOrHide || guardID != 0 && !GuardConfig.Has((int)guardID)) return;
        if (present is not null)
        {
            actors.ServerDie(GuardSid);
            actors.Release(present);
        }
        GuardID = guardID;
        if (guardID == 0 || !ShowOrHide || GuardConfig.Get((int)guardID) is not { } row) return;
        var guard = actors.RequestNpcNoFight<GA_Guard>(GuardSid, (uint)row.npcId, Group, null);
        (guard.ActorInfo.ownerSID, guard.itemID) = (ServerInstID, (int)guardID);
        guard.InitBase();
        guard.IsStateActive = true;
    }
}
