// Conditions for learning and brewing recipes, shared by client and server.
public partial class AlchemyConfig
{
    /// <summary>
    /// Returns whether the stove can brew several batches at once. The normal stove requires a hero level, the fairy stove a VIP privilege.
    /// </summary>
    public static bool CanBrewSeveral(AlchemyType stove, int level, int requiredLevel, int privilege) =>
        stove == AlchemyType.Normal ? level >= requiredLevel : privilege > 0;

    /// <param name="points">Total points of all the hero's reiki roots.</param>
    public bool CanBeLearned(int stoveLevel, int points) => stoveLevel >= LearnNeedAlchemLV && points >= LearnNeedLuck;
}
