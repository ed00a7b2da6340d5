/// <summary>So many pieces of an item, in a reward or a price.</summary>
public record struct Item(int id, int count, int quality = 0);
