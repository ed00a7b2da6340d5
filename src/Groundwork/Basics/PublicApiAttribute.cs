namespace Groundwork;

/// <summary>
/// Marks a method or class that nothing in this program uses. It belongs to an interface that others rely on, such as patches and
/// scripts, so it stays. Code without this mark that nothing uses can be deleted; a test looks for it.
/// </summary>
[AttributeUsage(AttributeTargets.All)]
public sealed class PublicApiAttribute : Attribute;
