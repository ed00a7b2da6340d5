using SkiaSharp;

namespace Groundwork;

/// <summary>The properties of a material that matter for the interface: colour filter, blend mode and clipping.</summary>
sealed class UIMaterialProperties
{
    static readonly SKColorFilter grey = SKColorFilter.CreateColorMatrix(
        [.299f, .587f, .114f, 0, 0, .299f, .587f, .114f, 0, 0, .299f, .587f, .114f, 0, 0, 0, 0, 0, 1, 0]);
    static readonly SKColorFilter bright = SKColorFilter.CreateColorMatrix([1, 0, 0, 0, .3f, 0, 1, 0, 0, .3f, 0, 0, 1, 0, .3f, 0, 0, 0, 1, 0]);
    static readonly SKRuntimeEffect fadeShader = SKRuntimeEffect.CreateShader("""
        uniform float4 box;
        uniform float2 edge;
        half4 main(float2 at)
        {
            float2 inside = min(at - box.xy, box.zw - at) / max(edge, float2(0.0001));
            return half4(half(clamp(inside.x, 0, 1) * clamp(inside.y, 0, 1)));
        }
        """, out _);

    readonly string kind;
    readonly int version;
    readonly Vector2 edge;
    SKPaint? fade;

    internal UIMaterialProperties(Material from)
    {
        (kind, version) = (from.Kind, from.Version);
        Filter = kind switch { "SpriteGray" or "SmoothMaskGray" => grey, "Flash" => bright, _ => null };
        Blend = kind switch { "Additive" => SKBlendMode.Plus, "Multiply" => SKBlendMode.Multiply, "Screen" => SKBlendMode.Screen, _ =>
            SKBlendMode.SrcOver };
        // Names above characters have text and images in one mesh. A normal that points right selects the second texture.
        TwoTextures = kind == "HUD_HeadupName";
        if (from.Has("_FillAmount")) VisibleFraction = Math.Clamp(from.Get<float>("_FillAmount"), 0, 1);
        if (from.Get<float>("_UseClipRect") > .5f) ClipArea = ToExtent(from.Get<Vector4>("_ClipRect"));
        if (!from.Has("_SmoothRect")) return;
        var (low, high, soft) = (from.Get<Vector4>("_LeftBottom"), from.Get<Vector4>("_RightTop"), from.Get<Vector4>("_SmoothRect"));
        (FadedArea, edge) = (ToExtent(new(low.X, low.Y, high.X, high.Y)), new(soft.X, soft.Y));
    }

    internal SKColorFilter? Filter { get; }
    internal SKBlendMode Blend { get; }
    internal bool TwoTextures { get; }
    /// <summary>Fraction of the text that is visible.</summary>
    internal float VisibleFraction { get; } = 1;
    /// <summary>Clipping rectangle in interface units.</summary>
    internal Extent? ClipArea { get; }
    /// <summary>Clipping rectangle whose edges fade inwards.</summary>
    internal Extent? FadedArea { get; }
    /// <summary>The part of that rectangle without fading.</summary>
    internal Extent UnfadedArea =>
        FadedArea is { } box ? new(box.X + edge.X, box.Y + edge.Y, box.Width - 2 * edge.X, box.Height - 2 * edge.Y) : default;
    internal bool IsPlain => ClipArea is null && FadedArea is null;

    /// <summary>The paint that applies the faded edges to a layer.</summary>
    internal SKPaint Fade
    {
        get
        {
            if (fade is not null) return fade;
            var box = FadedArea!.Value;
            using var values = new SKRuntimeEffectUniforms(fadeShader) { ["box"] = new[] { box.X, box.Y, box.Right, box.Top },
                ["edge"] = new[] { edge.X, edge.Y } };
            using var shader = fadeShader.ToShader(values);
            return fade = new() { Shader = shader, BlendMode = SKBlendMode.DstIn };
        }
    }

    internal bool IsUpToDate(Material material) => version == material.Version && (object)kind == material.Kind;

    static Extent ToExtent(Vector4 corners) => new(corners.X, corners.Y, corners.Z - corners.X, corners.W - corners.Y);
}
