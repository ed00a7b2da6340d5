using Vexal.UI;

/// <summary>Daily gifts and what the game has to give besides.</summary>
public partial class WelfareCenter : Singleton<WelfareCenter>
{
    [StandIn("Events/Welfare")] public void OpenWelfare() => HudDoor.Lead("WelfareWin");
}
