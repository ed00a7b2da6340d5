using System.Runtime.InteropServices;

namespace Vexal.UI;

/// <summary>Priority of the parts above actors. If two of them overlap, the one with the higher value stays.</summary>
public enum OverheadRank { Item, Player, Npc, SelectedMonster, Quest, LifeBar, SpeechBubble, Hero }

// Data that Overheads needs about a part above an actor.
public abstract partial class HUDBehaviour
{
    internal GroupFade? FadeGroup;
    /// <summary>Whether the part may be visible, and its distance from the camera.</summary>
    internal bool IsShown;
    internal float CameraDistance;

    private protected virtual OverheadRank Rank => OverheadRank.Item;
    /// <summary>The object that fades in and out. Anything outside of it is always visible.</summary>
    private protected virtual TreeObject FadingPart => Owner;
    internal TreeObject FadeRoot => FadingPart;
    /// <summary>The area that the part covers, relative to the middle of its lower edge, in design units.</summary>
    private protected virtual Extent CoveredArea => Get<UIRect>() is { } box ? new(-box.Width / 2, 0, box.Width, box.Height) : default;
    /// <summary>From this distance on the part is hidden, because it would be too small to read.</summary>
    private protected virtual float MaxDistance => 34;

    internal OverheadRank Priority => Rank;
    internal float Reach => MaxDistance;

    internal Extent ScreenArea
    {
        get
        {
            var (room, size, place) = (CoveredArea, At.Scale.X, At.Position);
            return new(place.X + room.X * size, place.Y + room.Y * size, room.Width * size, room.Height * size);
        }
    }
}

/// <summary>Decides which names, signs and bars above actors are visible, so that they don't cover each other or windows.</summary>
static class Overheads
{
    /// <summary>Seconds between two checks of all parts, and seconds that a part needs to fade in or out.</summary>
    const float SecondsBetweenChecks = 0.12f, FadeSeconds = 0.15f;
    /// <summary>Up to the first distance parts have their full size. From the second distance on they have the smallest readable size.</summary>
    const float FullSizeDistance = 17, MinSizeDistance = 32, MinSize = 0.78f;
    /// <summary>Canvases from this order on belong to windows. Names must not show through their transparent parts.</summary>
    const int Windows = 1000;
    /// <summary>The area of a visible part is reduced by this margin, so that parts at the limit don't flicker.</summary>
    const float HideMargin = 5;

    static readonly List<HUDBehaviour> pieces = [], order = [];
    static readonly List<(Extent Room, Transform? Over)> occupiedAreas = [];
    static readonly List<Extent> windowAreas = [];
    static readonly Comparison<HUDBehaviour> byPriority = static (one, other) =>
        one.Priority != other.Priority ? other.Priority - one.Priority : one.CameraDistance.CompareTo(other.CameraDistance);
    static float nextCheckTime;

    internal static void Add(HUDBehaviour piece)
    {
        piece.FadeGroup ??= piece.FadeRoot.GetOrAdd<GroupFade>();
        (piece.IsShown, piece.FadeGroup.Alpha) = (false, 0);
        pieces.Add(piece);
        nextCheckTime = 0;
    }

    internal static void Remove(HUDBehaviour piece) => pieces.Remove(piece);

    /// <summary>Called once a frame, when all parts have their positions.</summary>
    internal static void Arrange()
    {
        if (Clocks.Real >= nextCheckTime)
        {
            nextCheckTime = Clocks.Real + SecondsBetweenChecks;
            ChooseVisible();
        }
        float step = Clocks.RawStep / FadeSeconds;
        foreach (var piece in CollectionsMarshal.AsSpan(pieces))
        {
            if (piece.isLocal) UpdateScale(piece);
            piece.FadeGroup!.Alpha += piece.IsShown ? step : -step;
        }
    }

    /// <summary>Parts that are farther away are smaller, like the actors below them.</summary>
    static void UpdateScale(HUDBehaviour piece)
    {
        if (piece.target is not { } point || piece.camera is not { } eye) return;
        piece.CameraDistance = Vector3.Dot(point.Position - eye.At.Position, eye.At.Forward);
        float size = float.Lerp(1, MinSize, Math.Clamp((piece.CameraDistance - FullSizeDistance) / (MinSizeDistance - FullSizeDistance), 0, 1));
        if (piece.At.Scale.X != size && piece.At.Scale.X != 0) piece.At.Scale = new(size);
    }

    static void ChooseVisible()
    {
        windowAreas.Clear();
        SheetPainter.FindCoveredAreas(Windows, windowAreas);
        occupiedAreas.Clear();
        order.Clear();
        order.AddRange(pieces);
        order.Sort(byPriority);
        foreach (var piece in order)
        {
            var room = piece.ScreenArea;
            if (piece.IsShown) room = new(room.X + HideMargin, room.Y + HideMargin / 2, room.Width - 2 * HideMargin, room.Height - HideMargin);
            piece.IsShown = piece.CameraDistance <= piece.Reach && IsAreaFree(room, piece.target);
            if (piece.IsShown) occupiedAreas.Add((room, piece.target));
        }
    }

    /// <summary>True if a window covers this position. Texts that are shown only for a moment are then left out.</summary>
    internal static bool IsUnderPanel(Vector3 place)
    {
        foreach (var panel in windowAreas) if (panel.Contains(new(place.X, place.Y))) return true;
        return false;
    }

    static bool IsAreaFree(Extent room, Transform? over)
    {
        foreach (var panel in windowAreas) if (Overlap(panel, room)) return false;
        // Parts above the same actor have their own order and may overlap.
        foreach (var (other, head) in occupiedAreas) if (head != over && Overlap(other, room)) return false;
        return true;
    }

    static bool Overlap(Extent extent, Extent other) =>
        extent.X < other.Right && other.X < extent.Right && extent.Y < other.Top && other.Y < extent.Top;
}
