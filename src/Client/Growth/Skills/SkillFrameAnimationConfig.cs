/// <summary>Frame animation of a skill.</summary>
public class SkillFrameAnimationConfig : TableRow<SkillFrameAnimationConfig>
{
    public int skillTypeId;
    /// <summary>Duration of one pass through all frames, in milliseconds.</summary>
    public int totalTime;
    public string[] spriteKeys;
    public string descriptionIcon;
    public Vector3 sizeDelta, position;
}
