/// <summary>A dungeon: its data map and one of the map's lines. Each line can be a different level or boss.</summary>
public record struct Dungeon(int mapId, int lineId);
