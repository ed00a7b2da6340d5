/// <summary>Whoever looks like a player: the hero, others, and those whom the client plays.</summary>
public abstract partial class GActorPlayerBase : GActorFight
{
    /// <summary>Which awakened shape of the mount shows.</summary>
    public int horseAwakeId { get; set; }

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
