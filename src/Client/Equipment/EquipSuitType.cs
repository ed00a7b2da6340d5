/// <summary>So many pieces make a suit stronger.</summary>
public enum EquipSuitType { TwoSuit = 2, FiveSuit = 5, EightSuit = 8 }
