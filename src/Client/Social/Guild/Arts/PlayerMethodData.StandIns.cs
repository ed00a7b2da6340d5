// What messages bring and nobody keeps yet.
public partial class PlayerMethodData
{
    [StandIn("Social/Guild/Arts")] public void MethodHA504(HA504_tagMCPlayerTechInfo record) { }
}
