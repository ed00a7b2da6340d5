/// <summary>A rune or soul as somebody has shown it: where it lay, what it was and how far it had come. All zero is none.</summary>
public record struct VirtualItem(PackType packType, int id, int index, int level);
