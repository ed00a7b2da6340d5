// What messages bring and nobody keeps yet.
public partial class PlayerMethodData
{
    [StandIn("guild")] public void MethodHA504(HA504_tagMCPlayerTechInfo record) { }
}
