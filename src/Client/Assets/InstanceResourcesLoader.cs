/// <summary>Models and effects by what the tables say of them.</summary>
public static partial class InstanceResourcesLoader
{
    /// <summary>So that the first use of a skill does not wait for its effects.</summary>
    public static void PreloadSkillEffect(int skillId) { }
}
