// Who may do what with a recipe. Client and server ask here.
public partial class AlchemyConfig
{
    /// <summary>The common stove takes several batches from a level on, the other one from whoever has that privilege.</summary>
    public static bool TakesSeveral(AlchemyType stove, int level, int from, int privilege) => stove == AlchemyType.Normal ? level >= from : privilege > 0;

    /// <param name="points">Of all his roots.</param>
    public bool CanBeLearned(int stove, int points) => stove >= LearnNeedAlchemLV && points >= LearnNeedLuck;
}
