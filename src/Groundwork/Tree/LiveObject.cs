namespace Groundwork;

/// <summary>
/// Something that can be destroyed while others still hold it. A destroyed one compares equal to null;
/// <c>?.</c>, <c>??</c> and <c>is null</c> do not see that: write <c>thing.Live()?.Act()</c>.
/// </summary>
public abstract class LiveObject
{
    static int lastId;

    public int Id { get; } = Interlocked.Increment(ref lastId);
    public virtual string Name { get; set; } = "";
    /// <summary>True once it has been destroyed or unloaded.</summary>
    public bool Gone { get; internal set; }

    public static bool operator ==(LiveObject? one, LiveObject? other) =>
        one is null || one.Gone ? other is null || other.Gone : ReferenceEquals(one, other);
    public static bool operator !=(LiveObject? one, LiveObject? other) => !(one == other);
    public static implicit operator bool(LiveObject? one) => one is { Gone: false };
    public override bool Equals(object? other) => ReferenceEquals(this, other);
    public override int GetHashCode() => Id;
    public override string ToString() => Gone ? $"{Name} (gone)" : $"{Name} ({GetType().Name})";
}

public static class LiveExtensions
{
    /// <summary>The object, or a true null when it is gone.</summary>
    public static T? Live<T>(this T? one) where T : LiveObject => one is { Gone: false } ? one : null;
}
