/// <summary> Marks a class or member as a placeholder: other code needs it, but its own feature isn't built yet, so it returns a harmless default. Remove the mark when the feature is built. <c>./check --standins</c> lists all placeholders. </summary> <param name="feature">The client's folder of the missing feature, such as "Social/Guild"; "never" if it can't be built here.</param>
[AttributeUsage(AttributeTargets.All)]
public sealed class StandInAttribute(string feature) : Attribute
{
    public string Feature { get; } = feature;
    /// <summary>The missing member that this placeholder depends on, such as "StoreModel.SetJumpToModel".</summary>
    public string? Until { get; init; }
    /// <summary>The reason, if the feature can't be built here.</summary>
    public string? Why { get; init; }
}
