/// <summary>The two stoves. Each has its own recipes and makes one brew at a time.</summary>
public enum AlchemyType { Normal = 1, Fairy }
