/// <summary>The moving picture of a skill.</summary>
public class SkillFrameAnimationConfig : TableRow<SkillFrameAnimationConfig>
{
    public int skillTypeId;
    /// <summary>All pictures once, in milliseconds.</summary>
    public int totalTime;
    public string[] spriteKeys;
    public string descriptionIcon;
    public Vector3 sizeDelta, position;
}
