/// <summary>
/// Marks a class or member that others already need while its own feature is not built: it answers the least that does no
/// harm. Whoever builds the feature takes the mark away; <c>./check --standins</c> lists all that are left.
/// </summary>
[AttributeUsage(AttributeTargets.All)]
public sealed class StandInAttribute(string waitsFor) : Attribute
{
    /// <summary>The feature, in plain words: "guild stores".</summary>
    public string WaitsFor { get; } = waitsFor;
}
