/// <summary>The two stoves. Each has recipes of its own and makes one thing at a time.</summary>
public enum AlchemyType { Normal = 1, Fairy }
