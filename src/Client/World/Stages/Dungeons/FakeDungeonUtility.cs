/// <summary>The real map and line that a simulated dungeon imitates. Scripts set them, and they are reset when a map ends.</summary>
public partial class FakeDungeonUtility : Singleton<FakeDungeonUtility>
{
    const int None = -1;

    public int tureMapId { get; private set; } = None;
    public int tureLineId { get; private set; } = None;
    public bool isFakeDungeon => tureMapId > 0;

    public FakeDungeonUtility() => DTC0102_tagCDBPlayer.switchAccountEvent += Reset;

    [PublicApi] public void EnterFakeDungeon(int mapId, int lineId) => (tureMapId, tureLineId) = (mapId, lineId);
    public void Reset() => tureMapId = tureLineId = None;
}
