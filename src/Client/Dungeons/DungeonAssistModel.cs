/// <summary>Players who help others in dungeons and against bosses.</summary>
public partial class DungeonAssistModel : Vexal.UI.Model
{
    /// <summary>The call for help that the hero answers now.</summary>
    public string assistGUID = "";

    public override void Init() { }
    public override void UnInit() { }
}
