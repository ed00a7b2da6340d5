/// <summary>The dungeons with their records.</summary>
public partial class DungeonModel : Vexal.UI.Model
{
    /// <summary>Maps that look alike share their rules: the map whose rules hold.</summary>
    public int GetDataMapIdByMapId(int mapId) => mapId;
    /// <summary>Forgets what the last dungeon was about.</summary>
    public void ResetBufData() { }

    public override void Init() { }
    public override void UnInit() { }
}
