/// <summary>Layout of a talent page: positions of the talents and the arrows between them.</summary>
public class TalentTreeScriptable : DataAsset
{
    /// <summary>Jobs, talent types and series that use this layout.</summary>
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
        talentTrees is { jobs: { } jobs, talentTypes: { } types, talentSeriess: { } series }
        && jobs.Contains(job) && types.Contains(talentType) && series.Contains(talentSeries);

    /// <summary>Scroll position from 0 (bottom) to 1 (top) at which the talent is visible. 1 if the page can't be scrolled.</summary>
    public float GetPercentBySkillElement(int index, float viewHeight, float offset)
    {
        float scrollLength = contentSizeDelta.Y - viewHeight;
        if (index >= skillCount || scrollLength <= 0) return 1;
        return Math.Clamp(Math.Clamp((scrollLength - MathF.Abs(GetTalentElement(index).position.Y)) / scrollLength, 0, 1) + offset
            / scrollLength, 0, 1);
    }
}
