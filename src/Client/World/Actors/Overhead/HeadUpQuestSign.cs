namespace Vexal.UI;

/// <summary>A sign over somebody who has to do with a quest of the hero.</summary>
public partial class HeadUpQuestSign : HUDBehaviour
{
    /// <summary>He has one; he waits for it to be done; he takes it back.</summary>
    public enum Pattern { Exclamation, DeQuestion, Question }

    static string LayoutOf(Pattern pattern) => "HeadUpQuestSign_" + pattern;

    public Pattern pattern { get; private set; }
    private protected override OverheadRank Rank => OverheadRank.Quest;
    private protected override Extent Room => new(-19, 28, 38, 38);

    public static HeadUpQuestSign? RequireHeadUpQuestSign(Pattern pattern, Placement target, float offsetY, Viewer? camera)
    {
        var sign = Float<HeadUpQuestSign>(LayoutOf(pattern), target, offsetY, camera, static root => root.nameCanvas);
        if (sign is not null) sign.pattern = pattern;
        return sign;
    }

    public void Recycle() => Sink(this, LayoutOf(pattern));
}
