namespace Vexal.UI;

/// <summary>The boss that guilds feed and fight.</summary>
public partial class FairyBossModel : Model
{
    [StandIn("Social/Guild/Beast")] public void UpdateRedPoint() { }
}
