using Vexal.UI;

/// <summary>Celebrates what has just woken: a realm, a god weapon, a furnace, a skill.</summary>
[StandIn("Growth/Promotion")]
public static partial class ActivateShow
{
    public enum ActivateFunc { Realm, GodWeapon, Stove, SablecrestSkill }

    public static ActivateFunc activateType { get; private set; }
    public static int godWeaponType { get; private set; }
    /// <summary>A skill flies to its place in the list, and arrives.</summary>
    public static event Action<ActivateFunc, int>? prepareFlySkillEvent;
    public static event Action<ActivateFunc>? complelteFlySkillEvent;

    /// <summary>Until there is more to see, it is there at once.</summary>
    public static void SablecrestSkillUnlock(int skill)
    {
        activateType = ActivateFunc.SablecrestSkill;
        Signals.RaiseEach(prepareFlySkillEvent, activateType, skill);
        Signals.RaiseEach(complelteFlySkillEvent, activateType);
    }
}
