/// <summary>Number of suit pieces that a bonus requires.</summary>
public enum EquipSuitType { TwoSuit = 2, FiveSuit = 5, EightSuit = 8 }
