using System.Runtime.InteropServices;

namespace Vexal.UI;

/// <summary>How much a piece over a head matters: of two that lie over each other the higher one stays.</summary>
public enum OverheadRank { Thing, Player, Person, Marked, Quest, Life, Words, Hero }

// What the arrangement knows of a piece.
public abstract partial class HUDBehaviour
{
    internal GroupFade? Fade;
    /// <summary>Whether it may be seen, and its distance from the camera.</summary>
    internal bool Shows;
    internal float Depth;

    private protected virtual OverheadRank Rank => OverheadRank.Thing;
    /// <summary>The part that comes and goes; whatever else there is always shows.</summary>
    private protected virtual TreeObject Fading => Owner;
    internal TreeObject Comes => Fading;
    /// <summary>What it really covers, from the middle of its lower edge, in design units.</summary>
    private protected virtual Extent Room => Get<Box>() is { } box ? new(-box.Width / 2, 0, box.Width, box.Height) : default;
    /// <summary>From here on it is too far away to be read.</summary>
    private protected virtual float Farthest => 34;

    internal OverheadRank Weight => Rank;
    internal float Reach => Farthest;

    internal Extent Covers
    {
        get
        {
            var (room, size, place) = (Room, At.Scale.X, At.Position);
            return new(place.X + room.X * size, place.Y + room.Y * size, room.Width * size, room.Height * size);
        }
    }
}

/// <summary>Lets every name, sign and bar over a head be either readable or not there.</summary>
static class Overheads
{
    /// <summary>Seconds between two looks at all of them, and those in which one comes or goes.</summary>
    const float Pause = 0.12f, FadeTime = 0.15f;
    /// <summary>Full size up to the first distance, and at the second the smallest that can still be read.</summary>
    const float Near = 17, Far = 32, Smallest = 0.78f;
    /// <summary>Sheets from this order on belong to windows. What is see-through there must not show names.</summary>
    const int Windows = 1000;
    /// <summary>One that shows gives way a little later than it would come, or it would flicker.</summary>
    const float Slack = 5;

    static readonly List<HUDBehaviour> pieces = [], order = [];
    static readonly List<(Extent Room, Placement? Over)> taken = [];
    static readonly List<Extent> panels = [];
    static readonly Comparison<HUDBehaviour> byWeight = static (one, other) =>
        one.Weight != other.Weight ? other.Weight - one.Weight : one.Depth.CompareTo(other.Depth);
    static float nextLook;

    internal static void Add(HUDBehaviour piece)
    {
        piece.Fade ??= piece.Comes.GetOrAdd<GroupFade>();
        (piece.Shows, piece.Fade.Alpha) = (false, 0);
        pieces.Add(piece);
        nextLook = 0;
    }

    internal static void Remove(HUDBehaviour piece) => pieces.Remove(piece);

    /// <summary>Once a frame, when all of them are in their places.</summary>
    internal static void Arrange()
    {
        if (Clocks.Real >= nextLook)
        {
            nextLook = Clocks.Real + Pause;
            Choose();
        }
        float step = Clocks.RawStep / FadeTime;
        foreach (var piece in CollectionsMarshal.AsSpan(pieces))
        {
            if (piece.isLocal) Size(piece);
            piece.Fade!.Alpha += piece.Shows ? step : -step;
        }
    }

    /// <summary>What is farther away is smaller, like whoever stands below it.</summary>
    static void Size(HUDBehaviour piece)
    {
        if (piece.target is not { } point || piece.camera is not { } eye) return;
        piece.Depth = Vector3.Dot(point.Position - eye.At.Position, eye.At.Forward);
        float size = float.Lerp(1, Smallest, Math.Clamp((piece.Depth - Near) / (Far - Near), 0, 1));
        if (piece.At.Scale.X != size && piece.At.Scale.X != 0) piece.At.Scale = new(size);
    }

    static void Choose()
    {
        panels.Clear();
        SheetPainter.FindPictures(Windows, panels);
        taken.Clear();
        order.Clear();
        order.AddRange(pieces);
        order.Sort(byWeight);
        foreach (var piece in order)
        {
            var room = piece.Covers;
            if (piece.Shows) room = new(room.X + Slack, room.Y + Slack / 2, room.Width - 2 * Slack, room.Height - Slack);
            piece.Shows = piece.Depth <= piece.Reach && Free(room, piece.target);
            if (piece.Shows) taken.Add((room, piece.target));
        }
    }

    /// <summary>Whatever comes up here for a moment could not be read.</summary>
    internal static bool IsUnderPanel(Vector3 place)
    {
        foreach (var panel in panels) if (panel.Contains(new(place.X, place.Y))) return true;
        return false;
    }

    static bool Free(Extent room, Placement? over)
    {
        foreach (var panel in panels) if (Meet(panel, room)) return false;
        // What belongs to the same head stands in its own order and never in its own way.
        foreach (var (other, head) in taken) if (head != over && Meet(other, room)) return false;
        return true;
    }

    static bool Meet(Extent one, Extent other) => one.X < other.Right && other.X < one.Right && one.Y < other.Top && other.Y < one.Top;
}
