/*
 * Accepts calls for realm, title, drop and battle marks without changing the name; SetYellowName
 * is the exception and passes a colour to SetNameColor.
 */
namespace Vexal.UI;

public partial class HeadUpName
{
    [StandIn("marks over heads")] public void SetPlayerRealm(int realm) { }
    [StandIn("marks over heads")] public void SetTitle(uint title) { }
    [StandIn("marks over heads")] public void SetBossDropout(bool on) { }
    /// <summary>
    /// Switching off applies Usual, whatever colour was set before.
    /// </summary>
    [StandIn("marks over heads")] public void SetYellowName(bool on) => SetNameColor(on ? TextColType.LightYellow : Usual);
    [StandIn("marks over heads")] public void SetFairyLeague(bool on, int faction) { }
    [StandIn("marks over heads")] public void SetAncientKing(bool on) { }
    [StandIn("marks over heads")] public void SetAncientEnemy(bool on) { }
}
