/// <summary>
/// Marks a class or member that can't work in this program, and returns a harmless default instead. <c>./check --standins</c> lists all of them.
/// </summary>
/// <param name="feature">"never", or the client's folder of the missing feature.</param>
[AttributeUsage(AttributeTargets.All)]
public sealed class StandInAttribute(string feature) : Attribute
{
    public string Feature { get; } = feature;
    /// <summary>Why it can't work.</summary>
    public string? Why { get; init; }
}
