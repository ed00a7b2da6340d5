// The number by which players know a floor, and the sweep: rewards of floors that the hero has already passed.
public partial class RuneTowerFloorConfig
{
    /// <summary>The floor's number from 1, counted through all towers.</summary>
    public int Number => GetValues().Count(row => row.ID <= ID);

    /// <summary>A sweep gives a fifth of the essence that the floor gave for the victory.</summary>
    const int SweepDivisor = 5;

    public int SweepEssence => RuneEssence / SweepDivisor;
    public int SweepMagicEssence => RuneMagicEssence / SweepDivisor;

    /// <summary>Number of sweeps that can still be bought today. The first sweep of the day is free and doesn't count.</summary>
    public static int GetPurchasesLeft(int sweepsToday, int purchaseLimit) => Math.Max(0, purchaseLimit - Math.Max(0, sweepsToday - 1));
}
