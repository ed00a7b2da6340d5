namespace Groundwork;

/// <summary>The size of the screen in pixels, and the conversion to interface units.</summary>
public static class ScreenSpace
{
    public const float DesignWidth = 1334, DesignHeight = 750;

    public static int Width { get; private set; } = (int)DesignWidth;
    public static int Height { get; private set; } = (int)DesignHeight;
    /// <summary>The part of the screen without notches and rounded corners, in pixels from the lower left.</summary>
    public static Extent SafeArea { get; set; } = new(0, 0, DesignWidth, DesignHeight);
    public static event Action? Resized;

    /// <summary>On wide screens the interface is scaled by the height, on others by the width.</summary>
    public static bool MatchesHeight => (float)Width / Height - DesignWidth / DesignHeight > 0.0001f;
    /// <summary>Pixels per interface unit.</summary>
    public static float ScaleFactor { get; private set; } = 1;
    /// <summary>Size of the screen in interface units.</summary>
    public static Vector2 Units => new Vector2(Width, Height) / ScaleFactor;
    /// <summary>The area of the screen in interface units.</summary>
    public static Extent Area { get { var units = Units; return new(-units.X / 2, -units.Y / 2, units.X, units.Y); } }

    public static void Resize(int width, int height)
    {
        if (width <= 0 || height <= 0 || (width == Width && height == Height)) return;
        (Width, Height) = (width, height);
        ScaleFactor = MatchesHeight ? Height / DesignHeight : Width / DesignWidth;
        SafeArea = new(0, 0, width, height);
        Signals.RaiseEach(Resized);
    }

    /// <summary>Converts pixels from the lower left to interface units from the centre.</summary>
    public static Vector2 ToPlane(Vector2 screen) => (screen - new Vector2(Width, Height) / 2) / ScaleFactor;
    public static Vector2 FromPlane(Vector2 point) => point * ScaleFactor + new Vector2(Width, Height) / 2;
}
