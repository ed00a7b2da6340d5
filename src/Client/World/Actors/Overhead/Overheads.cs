using System.Runtime.InteropServices;

namespace Vexal.UI;

/// <summary>Priority of the parts above actors. If two of them overlap, the one with the higher value stays.</summary>
public enum OverheadRank { Item, Player, Npc, SelectedMonster, Quest, LifeBar, SpeechBubble, Hero }

// Data that Overheads needs about a part above an actor.
public abstract partial class HUDBehaviour
{
    internal GroupFade? FadeGroup;
    /// <summary>Whether the part may be visible.</summary>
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
    internal float HideDistance => MaxDistance;

    internal Extent ScreenArea
    {
        get
        {
            var (area, size, place) = (CoveredArea, At.Scale.X, At.Position);
            return new(place.X + area.X * size, place.Y + area.Y * size, area.Width * size, area.Height * size);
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
    const int FirstWindowOrder = 1000;
    /// <summary>The area of a visible part is reduced by this margin, so that parts at the limit don't flicker.</summary>
    const float HideMargin = 5;

    static readonly List<HUDBehaviour> parts = [], sortedParts = [];
    static readonly List<(Extent Area, Transform? Target)> occupiedAreas = [];
    static readonly List<Extent> windowAreas = [];
    static readonly Comparison<HUDBehaviour> byPriority = static (one, other) =>
        one.Priority != other.Priority ? other.Priority - one.Priority : one.CameraDistance.CompareTo(other.CameraDistance);
    static float nextCheckTime;

    internal static void Add(HUDBehaviour part)
    {
        part.FadeGroup ??= part.FadeRoot.GetOrAdd<GroupFade>();
        (part.IsShown, part.FadeGroup.Alpha) = (false, 0);
        parts.Add(part);
        nextCheckTime = 0;
    }

    internal static void Remove(HUDBehaviour part) => parts.Remove(part);

    /// <summary>Called once a frame, when all parts have their positions.</summary>
    internal static void Arrange()
    {
        if (Clocks.Real >= nextCheckTime)
        {
            nextCheckTime = Clocks.Real + SecondsBetweenChecks;
            ChooseVisible();
        }
        float step = Clocks.RawStep / FadeSeconds;
        foreach (var part in CollectionsMarshal.AsSpan(parts))
        {
            if (part.isLocal) UpdateScale(part);
            part.FadeGroup!.Alpha += part.IsShown ? step : -step;
        }
    }

    /// <summary>Parts that are farther away are smaller, like the actors below them.</summary>
    static void UpdateScale(HUDBehaviour part)
    {
        if (part.target is not { } point || part.camera is not { } eye) return;
        part.CameraDistance = Vector3.Dot(point.Position - eye.At.Position, eye.At.Forward);
        float size = float.Lerp(1, MinSize, Math.Clamp((part.CameraDistance - FullSizeDistance) / (MinSizeDistance - FullSizeDistance), 0, 1));
        if (part.At.Scale.X != size && part.At.Scale.X != 0) part.At.Scale = new(size);
    }

    static void ChooseVisible()
    {
        windowAreas.Clear();
        InterfacePainter.FindCoveredAreas(FirstWindowOrder, windowAreas);
        occupiedAreas.Clear();
        sortedParts.Clear();
        sortedParts.AddRange(parts);
        sortedParts.Sort(byPriority);
        foreach (var part in sortedParts)
        {
            var area = part.ScreenArea;
            if (part.IsShown) area = new(area.X + HideMargin, area.Y + HideMargin / 2, area.Width - 2 * HideMargin, area.Height - HideMargin);
            part.IsShown = part.CameraDistance <= part.HideDistance && IsAreaFree(area, part.target);
            if (part.IsShown) occupiedAreas.Add((area, part.target));
        }
    }

    /// <summary>The NPC or monster whose name or quest sign is at this point of the screen; null if there is none.</summary>
    internal static Evt_PlayerClick? FindNamedActor(Vector2 screen)
    {
        var point = ScreenSpace.ToPlane(screen);
        foreach (var part in parts)
            if (part is HeadUpQuestSign or HeadUpName { pattern: not (HeadUpName.Pattern.Hero or HeadUpName.Pattern.Player) } && part.IsShown
                && part.ScreenArea.Contains(point) && part.target?.Owner.FindAbove<Evt_PlayerClick>() is { } actor)
                return actor;
        return null;
    }

    /// <summary>True if a window covers this position. Texts that are shown only for a moment are then left out.</summary>
    internal static bool IsUnderPanel(Vector3 place)
    {
        foreach (var panel in windowAreas) if (panel.Contains(new(place.X, place.Y))) return true;
        return false;
    }

    static bool IsAreaFree(Extent area, Transform? followed)
    {
        foreach (var panel in windowAreas) if (Overlap(panel, area)) return false;
        // Parts above the same actor have their own order and may overlap.
        foreach (var (other, otherFollowed) in occupiedAreas) if (otherFollowed != followed && Overlap(other, area)) return false;
        return true;
    }

    static bool Overlap(Extent extent, Extent other) =>
        extent.X < other.Right && other.X < extent.Right && extent.Y < other.Top && other.Y < extent.Top;
}
