/// <summary>Number of suit pieces that a bonus requires. The value is the number.</summary>
public enum EquipSuitType { TwoSuit = 2, FiveSuit = 5, EightSuit = 8 }
