/// <summary>A rune or soul that a player has linked in the chat: its pack, item id, slot and level. All values are 0 for none.</summary>
public record struct VirtualItem(PackType packType, int id, int index, int level);
