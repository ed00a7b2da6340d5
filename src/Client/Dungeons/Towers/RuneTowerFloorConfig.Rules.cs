// Sweep: rewards of floors that the hero has already passed.
public partial class RuneTowerFloorConfig
{
    /// <summary>A sweep gives a fifth of the essence that the floor gave for the victory.</summary>
    const int ReadAgainPart = 5;

    public int EssenceAgain => RuneEssence / ReadAgainPart;
    public int MagicEssenceAgain => RuneMagicEssence / ReadAgainPart;

    /// <summary>Number of sweeps that can still be bought today. The first sweep of the day is free and doesn't count.</summary>
    public static int ReadingsLeft(int readToday, int forSale) => Math.Max(0, forSale - Math.Max(0, readToday - 1));
}
