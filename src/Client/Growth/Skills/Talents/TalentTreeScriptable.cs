/// <summary>How one page of talents is drawn: where each stands, and the threads between them.</summary>
public class TalentTreeScriptable : DataAsset
{
    /// <summary>Which pages look so.</summary>
    [Serializable]
    public struct TalentTree
    {
        public int[] jobs, talentTypes, talentSeriess;
    }

    [Serializable]
    public struct TalentElement { public Vector3 position; }

    [Serializable]
    public struct ArrowElement
    {
        public string iconKey;
        public Vector3 position, rotation;
        public Vector2 sizeDelta;
    }

    public TalentTree talentTrees;
    Vector2 m_ContentSizeDelta;
    List<TalentElement>? skillElements;
    List<ArrowElement>? arrowElements;

    public Vector2 contentSizeDelta => m_ContentSizeDelta;
    public int skillCount => skillElements?.Count ?? 0;
    public int arrowCount => arrowElements?.Count ?? 0;
    public TalentElement GetTalentElement(int index) => index >= 0 && index < skillCount ? skillElements![index] : default;
    public ArrowElement GetArrowElement(int index) => index >= 0 && index < arrowCount ? arrowElements![index] : default;

    public bool Belong(int job, int talentType, int talentSeries) =>
        talentTrees is { jobs: { } jobs, talentTypes: { } types, talentSeriess: { } ways }
        && jobs.Contains(job) && types.Contains(talentType) && ways.Contains(talentSeries);

    /// <summary>How far the page is scrolled when that talent is in sight: 1 at its top, also where there is nothing to scroll.</summary>
    public float GetPercentBySkillElement(int index, float viewHeight, float offset)
    {
        float beyond = contentSizeDelta.Y - viewHeight;
        if (index >= skillCount || beyond <= 0) return 1;
        return Math.Clamp(Math.Clamp((beyond - MathF.Abs(GetTalentElement(index).position.Y)) / beyond, 0, 1) + offset / beyond, 0, 1);
    }
}
