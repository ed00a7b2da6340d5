/// <summary>The dungeons with their records.</summary>
public partial class DungeonModel : Vexal.UI.Model
{
    public override void Init() { }
    public override void UnInit() { }
}
