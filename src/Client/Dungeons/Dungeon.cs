/// <summary>A dungeon: the map whose rules hold, and one of its lines.</summary>
public record struct Dungeon(int mapId, int lineId);
