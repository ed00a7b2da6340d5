/// <summary>Whoever looks like a player: the hero, others, and those whom the client plays.</summary>
public abstract partial class GActorPlayerBase : GActorFight
{
    /// <summary>Which awakened shape of the mount shows.</summary>
    public int horseAwakeId { get; set; }

    /// <summary>Stands still at once, whatever he was doing.</summary>
    public void IdleImmediate() { }
    /// <summary>Writes the name over his head anew.</summary>
    public void RequestName() { }
    /// <summary>Calls the little guard that belongs to the item; 0 sends him away.</summary>
    public void SwitchGuard(uint itemId) { }
    public void CalculateMoveSpeed(ushort speedValue) { }
    public void CalculateAtkSpeed(float speedValue) { }
    public virtual void SwitchSuit() { }
    public virtual void SwitchRedName(bool on) { }
    public virtual void SwitchGrayName(bool on) { }
    public void SetFairyLeagueHeadUp(bool on) { }
    public void ReqLingGenEffect(int level, int id) { }
}

/// <summary>Another player.</summary>
public partial class GA_Player : GActorPlayerBase;
