namespace Vexal.UI;

/// <summary>Great beasts that wait for one hero alone.</summary>
public partial class PersonalBossModel : Model
{
    [StandIn("bosses")] public void RequestGotoDungeon() { }
}
