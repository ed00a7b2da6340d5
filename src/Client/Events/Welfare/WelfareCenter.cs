using Vexal.UI;

/// <summary>Daily gifts and what the game has to give besides.</summary>
public partial class WelfareCenter : Singleton<WelfareCenter>
{
    [StandIn("the welfare centre")] public void OpenWelfare() => HudDoor.Lead("WelfareWin");
}
