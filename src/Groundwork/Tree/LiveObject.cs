namespace Groundwork;

/// <summary>
/// Base of objects that can be destroyed while other code still has references to them. A destroyed object is equal to null. The operators
/// <c>?.</c>, <c>??</c> and <c>is null</c> don't check that, so write
/// <c>target.IfAlive()?.Act()</c>.
/// </summary>
public abstract class LiveObject
{
    static int lastId;

    public int Id { get; } = Interlocked.Increment(ref lastId);
    public virtual string Name { get; set; } = "";
    /// <summary>True after the object was destroyed or unloaded.</summary>
    public bool IsDestroyed { get; internal set; }

    public static bool operator ==(LiveObject? one, LiveObject? other) =>
        one is null || one.IsDestroyed ? other is null || other.IsDestroyed : ReferenceEquals(one, other);
    public static bool operator !=(LiveObject? one, LiveObject? other) => !(one == other);
    public static implicit operator bool(LiveObject? one) => one is { IsDestroyed: false };
    public override bool Equals(object? other) => ReferenceEquals(this, other);
    public override int GetHashCode() => Id;
    public override string ToString() => IsDestroyed ? $"{Name} (gone)" : $"{Name} ({GetType().Name})";
}

public static class LiveExtensions
{
    /// <summary>Returns the object, or null if it was destroyed.</summary>
    public static T? IfAlive<T>(this T? one) where T : LiveObject => one is { IsDestroyed: false } ? one : null;
}
