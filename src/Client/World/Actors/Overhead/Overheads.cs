using System.Runtime.InteropServices;

namespace Vexal.UI;

/// <summary>Priority of the parts above actors. If two of them overlap, the one with the higher value stays.</summary>
public enum OverheadRank { Thing, Player, Person, Marked, Quest, Life, Words, Hero }

// Data that Overheads needs about a part above an actor.
public abstract partial class HUDBehaviour
{
    internal GroupFade? Fade;
    /// <summary>Whether the part may be visible, and its distance from the camera.</summary>
    internal bool Shows;
    internal float Depth;

    private protected virtual OverheadRank Rank => OverheadRank.Thing;
    /// <summary>The object that fades in and out. Anything outside of it is always visible.</summary>
    private protected virtual TreeObject Fading => Owner;
    internal TreeObject Comes => Fading;
    /// <summary>The area that the part covers, relative to the middle of its lower edge, in design units.</summary>
    private protected virtual Extent Room => Get<Box>() is { } box ? new(-box.Width / 2, 0, box.Width, box.Height) : default;
    /// <summary>From this distance on the part is hidden, because it would be too small to read.</summary>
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

/// <summary>Decides which names, signs and bars above actors are visible, so that they don't cover each other or windows.</summary>
static class Overheads
{
    /// <summary>Seconds between two checks of all parts, and seconds that a part needs to fade in or out.</summary>
    const float Pause = 0.12f, FadeTime = 0.15f;
    /// <summary>Up to the first distance parts have their full size. From the second distance on they have the smallest readable size.</summary>
    const float Near = 17, Far = 32, Smallest = 0.78f;
    /// <summary>Canvases from this order on belong to windows. Names must not show through their transparent parts.</summary>
    const int Windows = 1000;
    /// <summary>The area of a visible part is reduced by this margin, so that parts at the limit don't flicker.</summary>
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

    /// <summary>Called once a frame, when all parts have their positions.</summary>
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

    /// <summary>Parts that are farther away are smaller, like the actors below them.</summary>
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

    /// <summary>True if a window covers this position. Texts that are shown only for a moment are then left out.</summary>
    internal static bool IsUnderPanel(Vector3 place)
    {
        foreach (var panel in panels) if (panel.Contains(new(place.X, place.Y))) return true;
        return false;
    }

    static bool Free(Extent room, Placement? over)
    {
        foreach (var panel in panels) if (Meet(panel, room)) return false;
        // Parts above the same actor have their own order and may overlap.
        foreach (var (other, head) in taken) if (head != over && Meet(other, room)) return false;
        return true;
    }

    static bool Meet(Extent one, Extent other) => one.X < other.Right && other.X < one.Right && one.Y < other.Top && other.Y < one.Top;
}
