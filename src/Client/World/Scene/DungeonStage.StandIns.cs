// Whom the stage calls, and who is still to come.
public partial class SFXPlayUtility
{
    [StandIn("effects of the world")] public void Unitialize() { }
}
