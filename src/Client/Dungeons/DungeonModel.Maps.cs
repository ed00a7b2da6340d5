// From the scenes of dungeons to their rules, and back.
public partial class DungeonModel
{
    const int JarHall = 52010, ClientJarHall = 52020;

    /// <summary>The dungeon on that line; 0 when there is none.</summary>
    public int GetDungeonId(int dataMapId, int lineId) => DungeonConfig.GetValues().Find(row => row.DataMapID == dataMapId && row.LineID == lineId)?.ID ?? 0;

    /// <summary>The map whose rules hold in that scene; 0 for a scene without a dungeon.</summary>
    public int GetDataMapIdByMapId(int mapId) => mapId == ClientJarHall ? JarHall : DungeonConfig.GetValues().Find(row => row.MapID == mapId)?.DataMapID ?? 0;

    public void ExitCurrentDungeon() => GameNetSystem.Instance.SendInfo(new C0310_tagCExitFB());
}
