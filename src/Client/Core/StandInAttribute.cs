/// <summary>
/// Marks a class or member that others already need while its own feature is not built: it answers the least that does no
/// harm. Whoever builds the feature takes the mark away; <c>./check --standins</c> lists all that are left.
/// </summary>
/// <param name="feature">The folder of the client that will bring it: "Social/Guild". "never" is for what can't be built here.</param>
[AttributeUsage(AttributeTargets.All)]
public sealed class StandInAttribute(string feature) : Attribute
{
    public string Feature { get; } = feature;
    /// <summary>The member for which a rule waits: "StoreModel.SetJumpToModel".</summary>
    public string? Until { get; init; }
    /// <summary>Why it can't be built here.</summary>
    public string? Why { get; init; }
}
