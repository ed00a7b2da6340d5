namespace Groundwork;

/// <summary>The named layers of objects in the world. A camera's mask selects which of them it draws.</summary>
public static class RenderLayers
{
    static readonly string[] names =
    [
        "Default", "Ground", "Wall", "UI", "DevisableUI", "UIEffect", "HUD", "Player", "Monster", "TransparentFX", "Hero", "MapTrigger",
        "WalkbleLayer", "BossShow", "BattleEffectLow", "BattleEffectMid", "BattleEffectHigh", "Hide", "MaskShow",
    ];

    public static IReadOnlyList<string> Names => names;
    /// <summary>-1 if there is no such layer.</summary>
    public static int GetIndex(string name) => Array.IndexOf(names, name);
    /// <summary>The bit of a layer in a mask.</summary>
    public static int Mask(int layer) => 1 << layer;
    public static int Mask(params string[] layers) =>
        layers.Aggregate(0, (mask, name) => GetIndex(name) is >= 0 and var layer ? mask | Mask(layer) : mask);
}
