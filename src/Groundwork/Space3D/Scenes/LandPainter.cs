/*
 * Turns the scene's land element into one square picture of the ground and, on the way, into the
 * sunlight map that the ground keeps. GetTexture asks the cache first and paints only when nothing
 * is found. Paint lays the layers down from the bottom up, starting with grass and going on to
 * banks, paths, squares, tufts and litter, while PaintShadows runs on another thread; the shadows
 * are multiplied in last. Grass and shadows are drawn in pixels, the layers between them in world
 * units, where y on the canvas is z in the scene. Chance comes from fixed seeds or positions, so
 * the same scene gives the same picture.
 */
using System.Xml.Linq;
using SkiaSharp;
using static Groundwork.XmlAttributes;

namespace Groundwork;

/// <summary>Paints the ground texture: grass, earth, paths, stones, and the shadows of all static objects.</summary>
sealed class LandPainter(XElement land, LandShape shape, SceneGround ground, Vector3 sun)
{
    /// <summary>
    /// Shadows are blurred anyway, so half the resolution is enough; Paint stretches them to the
    /// full side.
    /// </summary>
    const int Side = 2048, ShadeSide = 1024;
    /// <summary>
    /// Pixels per world unit, taken from the width and used for both axes, so the ground has to be
    /// as deep as it is wide for the strokes to fit the grass. A width of 128 gives 16 pixels per
    /// unit.
    /// </summary>
    readonly float scale = Side / ground.Extent.Width;

    /// <summary>
    /// A light below 1 darkens and one above 1 brightens. The result is opaque; callers that want
    /// to see the ground through it add an alpha afterwards.
    /// </summary>
    SKColor GetColour(XElement element, string name, string defaultColour, float light = 1)
    {
        var tint = Colour(element, name, defaultColour);
        return new SKColor(Bytes4.ToByte(tint.R * light), Bytes4.ToByte(tint.G * light), Bytes4.ToByte(tint.B * light));
    }

    /// <summary>Returns the texture: a saved one, or a new one, which is then saved.</summary>
    internal Texture GetTexture(IReadOnlyList<PlacedModel> models)
    {
        var digest = GroundTextureCache.GetDigest(land, sun, models);
        // A hit skips Paint and with it StoreSunlight, which is why the ground is handed over
        // together with the digest.
        if (GroundTextureCache.Find(digest, ground) is { } kept) return kept;
        var painted = Paint(models);
        // Has to follow Paint, which fills the sunlight map that is read here.
        GroundTextureCache.Add(digest, painted, ground.SunMap, ground.SunMapSize);
        return new("land", painted);
    }

    /// <summary>
    /// The order of the layers decides what covers what: paths cross over streams, squares cover
    /// the ends of paths, and litter lies on top of them all.
    /// </summary>
    SKImage Paint(IReadOnlyList<PlacedModel> models)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Side, Side, SKColorType.Rgba8888, SKAlphaType.Premul));
        var canvas = surface.Canvas;
        // Works on surfaces of its own, so it can run beside the drawing below. It is joined
        // before the picture is finished, which also means that the sunlight map is stored by
        // then.
        var shading = Task.Run(() => PaintShadows(models));
        // Drawn before the canvas is scaled, because this rectangle is in pixels. Stretching 512
        // pixels to 2048 with a linear filter softens the grass.
        using (var grass = PaintGrass()) canvas.DrawImage(grass, new SKRect(0, 0, Side, Side), new SKSamplingOptions(SKFilterMode.Linear));
        // From here on the canvas takes world positions: the shift to the corner of the ground
        // applies first, then the scale. With a corner at -64 and a width of 128, x = 0 lands on
        // pixel 1024.
        canvas.Scale(scale);
        canvas.Translate(-ground.Extent.X, -ground.Extent.Y);
        foreach (var (line, width, text) in shape.Streams) DrawBanks(canvas, line, width, text);
        foreach (var (line, width, text) in shape.Paths) DrawPath(canvas, line, width, text);
        foreach (var (middle, radius, text) in shape.Squares) DrawSquare(canvas, middle, radius, text);
        DrawTufts(canvas);
        foreach (var one in models) if (one.Model.Litter is var (colour, radius)) DrawLitter(canvas, one.Transform, colour, radius);
        using var shade = shading.GetAwaiter().GetResult();
        // The shadow picture is measured in pixels again, so the world transform has to go first.
        canvas.ResetMatrix();
        // White leaves the ground as it is, and darker values darken it in proportion.
        using var over = new SKPaint { BlendMode = SKBlendMode.Multiply };
        canvas.DrawImage(shade, new SKRect(0, 0, Side, Side), new SKSamplingOptions(SKFilterMode.Linear), over);
        return surface.Snapshot();
    }

    /// <summary>Paints the grass. Its colour depends on height, slope and chance. Painted in low resolution and then blurred.</summary>
    SKImage PaintGrass()
    {
        const int side = 512;
        Tint low = Colour(land, "low", "#7FA85A"), high = Colour(land, "high", "#9DB86A"), dry = Colour(land, "dry", "#B9B877"),
            rock = Colour(land, "rock", "#9A9A8E");
        float top = Number(land, "top", 6);
        using var bitmap = new SKBitmap(new SKImageInfo(side, side, SKColorType.Rgba8888, SKAlphaType.Opaque));
        var pixels = new uint[side * side];
        // Each row writes only its own part of the array, so the rows need no lock.
        Parallel.For(0, side, v =>
        {
            for (int u = 0; u < side; u++)
            {
                float x = ground.Extent.X + (u + .5f) / side * ground.Extent.Width, z = ground.Extent.Y + (v + .5f) / side * ground.Extent.Height;
                float height = ground.GetHeight(x, z), steep = 1 - ground.GetNormal(x, z).Y;
                // Without noise, ground at height 0 is 35% of the way to the high colour, and with
                // a top of 6 it gets there at 3.9.
                var tint = Tint.Mix(low, high, Math.Clamp(height / top + .35f + Noise.GetLayered(x / 9, z / 9, 3) * .5f, 0, 1));
                // Dry grass starts where the noise passes about .16 and stops at a share of three
                // quarters, reached at .625.
                tint = Tint.Mix(tint, dry, Math.Clamp(Noise.GetLayered(x / 17, z / 17, 8) * 1.6f - .25f, 0, .75f));
                // Steepness is 0 on level ground. Rock begins at a slope of about 33 degrees and
                // covers everything from about 49, give or take the noise.
                tint = Tint.Mix(tint, rock, Noise.SmoothStep(.16f, .34f, steep + Noise.GetLayered(x / 5, z / 5, 12) * .05f));
                float light = 1 + Noise.GetLayered(x / 2.2f, z / 2.2f, 21, 2) * .07f;
                // Red goes into the lowest byte, which is the first in memory on a little-endian
                // machine, as Rgba8888 expects.
                pixels[v * side + u] = (uint)(
                    Bytes4.ToByte(tint.R * light) | Bytes4.ToByte(tint.G * light) << 8 | Bytes4.ToByte(tint.B * light) << 16 | 255 << 24);
            }
        });
        System.Runtime.InteropServices.MemoryMarshal.AsBytes(pixels.AsSpan()).CopyTo(bitmap.GetPixelSpan());
        // An immutable bitmap can share its pixels with the image instead of having them copied.
        bitmap.SetImmutable();
        return SKImage.FromBitmap(bitmap);
    }

    /// <summary>
    /// The wobble depends only on a point's index and the seed. It moves the drawn line alone:
    /// stones, pebbles and the terrain follow the unmoved one. The caller disposes of the path.
    /// </summary>
    static SKPath CreatePath(LandLine line, float wobble, int seed)
    {
        using var builder = new SKPathBuilder();
        int i = 0;
        foreach (var point in line.Points)
        {
            float x = point.X + (Noise.GetRandom(i, 1, seed) - .5f) * wobble, z = point.Y + (Noise.GetRandom(i, 2, seed) - .5f) * wobble;
            if (i++ == 0) builder.MoveTo(x, z); else builder.LineTo(x, z);
        }
        return builder.Detach();
    }

    void DrawPath(SKCanvas canvas, LandLine line, float width, XElement text)
    {
        bool stones = ReadAttribute(text, "kind") == "stone";
        using var path = CreatePath(line, .35f, 3);
        using var soft = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round,
            StrokeJoin = SKStrokeJoin.Round };
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, .22f);
        // The wide, darker and translucent stroke comes first and remains visible as a rim around
        // the second. A path 2.5 wide gets strokes of 3.25 and 2.5.
        foreach (var (widthFactor, light, alpha) in ((float, float, byte)[])[(1.3f, .80f, 150), (1, 1, 255)])
        {
            soft.StrokeWidth = width * widthFactor;
            soft.Color = GetColour(text, "colour", "#D8C59A", light).WithAlpha(alpha);
            soft.MaskFilter = blur;
            canvas.DrawPath(path, soft);
        }
        // A fixed seed repeats the same stones at each painting. One more or one fewer draw from
        // it changes all that follow.
        var chance = new Random(11);
        foreach (var (at, along) in line.GetPositions(stones ? .62f : .3f))
        {
            var side = new Vector2(-along.Y, along.X);
            // Stones lie in rows across the path, within 42% of the width on either side of the
            // line. For a width of 2.5 they start at -1.05, -.27 and .51, each shifted by up to
            // .2.
            if (stones)
                for (float off = -width * .42f; off <= width * .42f; off += .78f)
                    DrawPavingStone(canvas, text, at + side * (off + chance.NextSingle() * .2f), MathF.Atan2(along.Y, along.X), .34f
                        + chance.NextSingle() * .1f, chance);
            else DrawPebble(canvas, text, at + side * (chance.NextSingle() - .5f) * width * 1.05f, chance);
        }
    }

    /// <summary>Draws a flat paving stone.</summary>
    void DrawPavingStone(SKCanvas canvas, XElement text, Vector2 at, float turn, float size, Random chance)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = GetColour(text, "stone", "#C9C4B6", .88f + chance.NextSingle() * .18f) };
        // Without Save and Restore, the shift and turn of this stone would carry over to
        // everything drawn later.
        canvas.Save();
        canvas.Translate(at.X, at.Y);
        canvas.RotateRadians(turn + (chance.NextSingle() - .5f) * .12f);
        // The size is a little more than half a side: .34 gives a stone of about .54 by .56.
        canvas.DrawRoundRect(-size * .8f, -size * .82f, size * 1.6f, size * 1.64f, .09f, .09f, paint);
        canvas.Restore();
    }

    void DrawPebble(SKCanvas canvas, XElement text, Vector2 at, Random chance)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = GetColour(text, "colour", "#D8C59A", .84f + chance.NextSingle() * .26f)
            .WithAlpha(150) };
        float size = .05f + chance.NextSingle() * .13f;
        canvas.DrawOval(at.X, at.Y, size * 1.5f, size, paint);
    }

    /// <summary>
    /// Fills a wobbly disc and covers it with rings of stones or with scattered pebbles. The
    /// pebbles grow with the square of the radius, 320 for a radius of 8, so their density stays
    /// the same.
    /// </summary>
    void DrawSquare(SKCanvas canvas, Vector2 middle, float radius, XElement text)
    {
        var chance = new Random(5);
        bool stones = ReadAttribute(text, "kind") == "stone";
        using var paint = new SKPaint { IsAntialias = true, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, .25f),
            Color = GetColour(text, "colour", "#D8C59A") };
        using var edge = new SKPathBuilder();
        for (int i = 0; i <= 40; i++)
        {
            // The remainder gives the last point the same distance as the first, so that the
            // outline closes without a step. Stone squares get a far rounder edge than earthen
            // ones.
            float angle = MathF.Tau * i / 40, far = radius * (1 + (Noise.GetSmooth(i % 40 * .6f, 1, 4) - .5f) * (stones ? .02f : .16f));
            var at = middle + new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * far;
            if (i == 0) edge.MoveTo(at.X, at.Y); else edge.LineTo(at.X, at.Y);
        }
        using var whole = edge.Detach();
        canvas.DrawPath(whole, paint);
        // The number of stones grows with the ring, about one for each .95 of its length: the
        // first, at .7, has 4. Half the ring's radius is added to the index so that the joints of
        // neighbouring rings don't line up.
        if (stones)
            for (float ring = .7f; ring < radius - .3f; ring += .86f)
                for (int i = 0, n = (int)(ring * MathF.Tau / .95f); i < n; i++)
                {
                    float angle = (i + ring * .5f) * MathF.Tau / n;
                    DrawPavingStone(canvas, text, middle + new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * ring, angle, .42f, chance);
                }
        else for (int i = 0; i < radius * radius * 5; i++) DrawPebble(canvas, text, middle + GetRandomPoint(chance) * radius, chance);
    }

    /// <summary>
    /// The square root spreads the points evenly over the unit disc; without it they would crowd in
    /// the middle. A quarter of them falls within half the radius.
    /// </summary>
    static Vector2 GetRandomPoint(Random chance)
    {
        float angle = chance.NextSingle() * MathF.Tau, far = MathF.Sqrt(chance.NextSingle());
        return new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * far;
    }

    void DrawBanks(SKCanvas canvas, LandLine line, float width, XElement text)
    {
        using var path = CreatePath(line, .6f, 9);
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, .45f);
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round,
            StrokeJoin = SKStrokeJoin.Round, MaskFilter = blur };
        // Each stroke is narrower than the one before and covers its middle, which leaves a dry
        // bank, a darker wet one and the bed. A stream 4 wide gets 7.6, 5.8 and 3.6.
        foreach (var (widthFactor, colour, defaultColour, light) in ((float, string, string, float)[])[(1.9f, "bank", "#BDB27E", 1),
            (1.45f, "bank", "#BDB27E", .86f), (.9f, "bed", "#5E7D74", 1)])
        {
            paint.StrokeWidth = width * widthFactor;
            paint.Color = GetColour(text, colour, defaultColour, light);
            canvas.DrawPath(path, paint);
        }
    }

    /// <summary>Draws darker and lighter tufts of grass, and patches of flowers.</summary>
    void DrawTufts(SKCanvas canvas)
    {
        var chance = new Random(3);
        // Colours are separated by exactly one space, because Parse throws on an empty entry.
        var flowers = (ReadAttribute(land, "flowers") ?? "#F6E9C9 #E9A7B4 #F2D27A").Split(' ').Select(SKColor.Parse).ToArray();
        using var paint = new SKPaint { IsAntialias = true };
        float density = Number(land, "tufts", 1);
        // The number doesn't depend on the size of the ground, so a larger one looks sparser
        // unless its tufts value is raised.
        for (int i = 0; i < 26000 * density; i++)
        {
            var at = new Vector2(ground.Extent.X + chance.NextSingle() * ground.Extent.Width, ground.Extent.Y
                + chance.NextSingle() * ground.Extent.Height);
            if (shape.GetFreeDistance(at) < .2f) continue;
            float light = chance.NextSingle();
            paint.Color = light < .5f ? new SKColor(40, 70, 40, (byte)(18 + light * 40)) : new SKColor(235, 245, 180, (byte)(10 + light * 34));
            canvas.DrawOval(at.X, at.Y, .1f + light * .2f, .08f + light * .12f, paint);
            // About a fifth of the tufts may carry a flower, and the slow noise gathers those into
            // patches.
            if (chance.NextSingle() > .22f || Noise.GetLayered(at.X / 7, at.Y / 7, 31) < .22f) continue;
            // The factor keeps the index below the length even for a noise of 1: three colours
            // give 2.997 and so index 2.
            paint.Color = flowers[(int)(Noise.GetSmooth(at.X / 9, at.Y / 9, 8) * flowers.Length * .999f)];
            canvas.DrawCircle(at.X, at.Y, .07f, paint);
        }
    }

    void DrawLitter(SKCanvas canvas, in Matrix4x4 at, Tint colour, float radius)
    {
        // The determinant is the volume scale, so its cube root is the scale along one axis: 8
        // gives 2.
        float size = at.GetDeterminant() is var volume ? MathF.Cbrt(volume) : 1;
        // Seeded by position, so that a model keeps its litter when others are added or removed.
        var chance = new Random((int)(at.M41 * 31 + at.M43));
        using var paint = new SKPaint { IsAntialias = true };
        for (int i = 0; i < 150 * size; i++)
        {
            var position = new Vector2(at.M41, at.M43) + GetRandomPoint(chance) * radius * size * (.5f + chance.NextSingle() * .6f);
            float light = .85f + chance.NextSingle() * .15f;
            paint.ColorF = new(colour.R * light, colour.G * light, colour.B * light, .55f + chance.NextSingle() * .4f);
            canvas.DrawOval(position.X, position.Y, .045f + chance.NextSingle() * .05f, .04f, paint);
        }
    }

    /// <summary>Paints the shadows of all static objects on the ground; white where the sun shines.</summary>
    SKImage PaintShadows(IReadOnlyList<PlacedModel> models)
    {
        float pixelsPerUnit = ShadeSide / ground.Extent.Width;
        using var surface = SKSurface.Create(new SKImageInfo(ShadeSide, ShadeSide, SKColorType.Rgba8888, SKAlphaType.Premul));
        // Shapes are first gathered in solid black and then laid on once with a single strength.
        // Blended one by one, overlapping shadows would add up to darker spots.
        using (var dark = SKSurface.Create(new SKImageInfo(ShadeSide, ShadeSide, SKColorType.Rgba8888, SKAlphaType.Premul)))
        using (var close = SKSurface.Create(new SKImageInfo(ShadeSide, ShadeSide, SKColorType.Rgba8888, SKAlphaType.Premul)))
        {
            dark.Canvas.Clear(SKColors.Transparent);
            close.Canvas.Clear(SKColors.Transparent);
            foreach (var one in models) DrawShadow(one, dark.Canvas, close.Canvas, pixelsPerUnit);
            surface.Canvas.Clear(SKColors.White);
            using var soft = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(pixelsPerUnit * .14f, pixelsPerUnit * .14f),
                ColorF = new(0, 0, 0, Number(land, "shade", .46f)) };
            // A wide, faint darkening of about 31% directly below each object, which ties it to
            // the ground.
            using var wide = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(pixelsPerUnit * .55f, pixelsPerUnit * .55f),
                Color = SKColors.Black.WithAlpha(78) };
            using var darkImage = dark.Snapshot();
            using var closeImage = close.Snapshot();
            surface.Canvas.DrawImage(darkImage, 0, 0, SKSamplingOptions.Default, soft);
            // Has to stand between the two layers: characters are lit by the cast shadows alone,
            // without the darkening below objects and the blue tint.
            StoreSunlight(surface);
            surface.Canvas.DrawImage(closeImage, 0, 0, SKSamplingOptions.Default, wide);
            // Shadows are bluish, because they are still lit by the sky.
            using var tint = new SKPaint { BlendMode = SKBlendMode.Screen, Color = new SKColor(0, 10, 34) };
            surface.Canvas.DrawPaint(tint);
        }
        return surface.Snapshot();
    }

    /// <summary>
    /// Flattens each triangle onto the ground twice: slanted away from the sun for the cast shadow,
    /// and straight down for the contact shadow.
    /// </summary>
    void DrawShadow(PlacedModel model, SKCanvas dark, SKCanvas close, float pixelsPerUnit)
    {
        var mesh = model.Model.Mesh;
        // The shift on the ground for each unit of height. A sun of (.6, .8, 0) gives .75, so a
        // point 2 units up casts its shadow 1.5 away. The lower limit of .35 keeps a low sun from
        // stretching shadows without end.
        var along = new Vector2(sun.X, sun.Z) / MathF.Max(sun.Y, .35f);
        // Height counts from the model's own origin, and whatever lies below it is treated as
        // touching the ground. The slope of the terrain plays no part.
        float foot = model.Transform.M42;
        var shadowPoints = new SKPoint[mesh.Indexes.Length];
        var contactPoints = new SKPoint[mesh.Indexes.Length];
        for (int i = 0; i < shadowPoints.Length; i++)
        {
            var point = Vector3.Transform(mesh.Vertices[mesh.Indexes[i]].Position, model.Transform);
            float x = (point.X - ground.Extent.X) * pixelsPerUnit, z = (point.Z - ground.Extent.Y) * pixelsPerUnit,
                up = MathF.Max(point.Y - foot, 0) * pixelsPerUnit;
            shadowPoints[i] = new(x - along.X * up, z - along.Y * up);
            contactPoints[i] = new(x, z);
        }
        using var paint = new SKPaint { Color = SKColors.Black };
        dark.DrawVertices(SKVertexMode.Triangles, shadowPoints, null, null, paint);
        close.DrawVertices(SKVertexMode.Triangles, contactPoints, null, null, paint);
    }

    /// <summary>Stores a small map of the sunlight, by which characters are lit.</summary>
    void StoreSunlight(SKSurface surface)
    {
        const int side = 256;
        using var small = new SKBitmap(new SKImageInfo(side, side, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var image = surface.Snapshot();
        // The mipmaps average the pixels that fall into each cell instead of skipping most of
        // them.
        using (var canvas = new SKCanvas(small)) canvas.DrawImage(image, new SKRect(0, 0, side, side),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        var map = new byte[side * side];
        var pixels = small.GetPixelSpan();
        // The picture is still grey at this point, so the red byte of each four stands for the
        // light: 255 in full sun, about 138 in the middle of a shadow at the default shade.
        for (int i = 0; i < map.Length; i++) map[i] = pixels[i * 4];
        ground.SetSun(map, side);
    }
}

/// <summary>A static model with its final position.</summary>
readonly record struct PlacedModel(ModelAsset Model, Matrix4x4 Transform, Tint Tint);
