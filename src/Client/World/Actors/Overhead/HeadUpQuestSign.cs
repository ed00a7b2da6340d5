namespace Vexal.UI;

/// <summary>Sign above an NPC that belongs to a quest of the hero.</summary>
public partial class HeadUpQuestSign : HUDBehaviour
{
    /// <summary>Exclamation: the NPC has a new quest. DeQuestion: a quest isn't finished yet. Question: a finished quest can be handed in.</summary>
    public enum Pattern { Exclamation, DeQuestion, Question }

    static string GetLayoutName(Pattern pattern) => "HeadUpQuestSign_" + pattern;

    public Pattern pattern { get; private set; }
    private protected override OverheadRank Rank => OverheadRank.Quest;
    private protected override Extent CoveredArea => new(-19, 28, 38, 38);

    public static HeadUpQuestSign? RequireHeadUpQuestSign(Pattern pattern, Transform target, float offsetY, Camera? camera)
    {
        var sign = CreateAbove<HeadUpQuestSign>(GetLayoutName(pattern), target, offsetY, camera, static root => root.nameCanvas);
        if (sign is not null) sign.pattern = pattern;
        return sign;
    }

    public void Recycle() => ReturnToPool(this, GetLayoutName(pattern));
}
