// The towers read again.
public partial class RuneTowerFloorConfig
{
    /// <summary>Of what a floor gave when it was won, so much comes each time that it is read again.</summary>
    const int ReadAgainPart = 5;

    public int EssenceAgain => RuneEssence / ReadAgainPart;
    public int MagicEssenceAgain => RuneMagicEssence / ReadAgainPart;

    /// <summary>How often it may still be bought today. The first time costs nothing and is not bought.</summary>
    public static int ReadingsLeft(int readToday, int forSale) => Math.Max(0, forSale - Math.Max(0, readToday - 1));
}
