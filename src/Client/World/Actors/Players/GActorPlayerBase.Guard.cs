// The guard, a small companion that belongs to the equipment.
public abstract partial class GActorPlayerBase
{
    /// <summary>Item id of the guard; 0 for none.</summary>
    public uint GuardID { get; protected set; }

    /// <summary>The server id of a guard is a hundred times that of its owner, plus 1.</summary>
    uint GuardServerId => ServerInstID * 100 + 1;

    /// <summary>Shows the guard that belongs to this item; 0 removes it. The guard of a hidden player isn't shown.</summary>
    public void SwitchGuard(uint guardID)
    {
        var actors = GAMgr.Instance;
        var oldGuard = actors.GetBySID(GuardServerId) as GA_Guard;
        if (oldGuard is not null && guardID == GuardID && ShowOrHide || guardID != 0 && !GuardConfig.Has((int)guardID)) return;
        if (oldGuard is not null)
        {
            actors.ServerDie(GuardServerId);
            actors.Release(oldGuard);
        }
        GuardID = guardID;
        if (guardID == 0 || !ShowOrHide || GuardConfig.Get((int)guardID) is not { } row) return;
        var guard = actors.RequestNpcNoFight<GA_Guard>(GuardServerId, (uint)row.npcId, Group, null);
        (guard.ActorInfo.ownerSID, guard.itemID) = (ServerInstID, (int)guardID);
        guard.InitBase();
        guard.IsStateActive = true;
    }
}
