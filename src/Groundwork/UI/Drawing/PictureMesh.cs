namespace Groundwork;

/// <summary>Creates the meshes for the different ways to draw a sprite.</summary>
static class PictureMesh
{
    /// <summary>If a sprite would have to be repeated more often than this, it is stretched instead.</summary>
    const int MaxTiles = 2000;

    internal static Extent GetUv(Sprite? sprite) => sprite?.Uv ?? new(0, 0, 1, 1);

    /// <summary>Draws nine parts: the corners keep their size, the edges are stretched in one direction and the middle in both.</summary>
    internal static void Slice(MeshBuilder mesh, Extent at, Sprite? sprite, Tint colour)
    {
        var borders = sprite?.Borders ?? default;
        var uv = GetUv(sprite);
        if (sprite is null || borders == default || sprite.Size.X <= 0 || sprite.Size.Y <= 0) { mesh.AddQuad(at, uv, colour); return; }
        var (left, right) = FitBorders(borders.X, borders.Z, at.Width);
        var (low, high) = FitBorders(borders.Y, borders.W, at.Height);
        var (perX, perY) = (uv.Width / sprite.Size.X, uv.Height / sprite.Size.Y);
        ReadOnlySpan<float> x = [at.X, at.X + left, at.Right - right, at.Right], y = [at.Y, at.Y + low, at.Top - high, at.Top];
        ReadOnlySpan<float> u = [uv.X, uv.X + borders.X * perX, uv.Right - borders.Z * perX, uv.Right],
            v = [uv.Y, uv.Y + borders.Y * perY, uv.Top - borders.W * perY, uv.Top];
        for (int column = 0; column < 3; column++)
            for (int row = 0; row < 3; row++)
                if (x[column + 1] > x[column] && y[row + 1] > y[row])
                    mesh.AddQuad(new(x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]),
                        new(u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row]), colour);
    }

    /// <summary>If there isn't enough space for two borders, both are reduced proportionally.</summary>
    static (float, float) FitBorders(float one, float other, float room) =>
        one + other <= room || one + other <= 0 ? (one, other) : (room * one / (one + other), room * other / (one + other));

    internal static void Tile(MeshBuilder mesh, Extent at, Sprite sprite, Tint colour)
    {
        var (size, uv) = (sprite.Size, sprite.Uv);
        if (size.X <= 0 || size.Y <= 0 || MathF.Ceiling(at.Width / size.X) * MathF.Ceiling(at.Height / size.Y) > MaxTiles) { mesh.AddQuad(at, uv, colour); return; }
        for (float y = at.Y; y < at.Top - .001f; y += size.Y)
            for (float x = at.X; x < at.Right - .001f; x += size.X)
            {
                float width = MathF.Min(size.X, at.Right - x), height = MathF.Min(size.Y, at.Top - y);
                mesh.AddQuad(new(x, y, width, height), uv with { Width = uv.Width * width / size.X, Height = uv.Height * height / size.Y }, colour);
            }
    }

    internal static void Fill(MeshBuilder mesh, Extent at, Sprite? sprite, Tint colour, FillDirection way, float share, bool reversed)
    {
        if (share <= 0) return;
        if (way == FillDirection.Round && share < 1) { FillRound(mesh, at, GetUv(sprite), colour, share, reversed); return; }
        if (way == FillDirection.Round) share = 1;
        bool across = way != FillDirection.Up;
        var part = across ? at with { Width = at.Width * share } : at with { Height = at.Height * share };
        if (reversed) part = across ? part with { X = at.Right - part.Width } : part with { Y = at.Top - part.Height };
        // A sprite with borders is a progress bar, whose end keeps its shape at any length.
        if (sprite is not null && sprite.Borders != default) { Slice(mesh, part, sprite, colour); return; }
        var uv = GetUv(sprite);
        mesh.AddQuad(part, new(uv.X + uv.Width * (part.X - at.X) / at.Width, uv.Y + uv.Height * (part.Y - at.Y) / at.Height,
            uv.Width * part.Width / at.Width, uv.Height * part.Height / at.Height), colour);
    }

    /// <summary>Draws a sector around the centre, clockwise from the top unless reversed.</summary>
    static void FillRound(MeshBuilder mesh, Extent at, Extent uv, Tint colour, float share, bool reversed)
    {
        float side = reversed ? -1 : 1;
        void Point(float x, float y) =>
            mesh.Add(new(new(at.X + at.Width * x, at.Y + at.Height * y, 0), colour, new(uv.X + uv.Width * x, uv.Y + uv.Height * y)));
        Point(.5f, .5f);
        Point(.5f, 1);
        // Adds the corners that the sector includes. They are at 1/8, 3/8, 5/8 and 7/8 of the circle.
        for (int corner = 0; corner < 4 && share > (corner * 2 + 1) / 8f; corner++)
            Point(corner < 2 ? .5f + .5f * side : .5f - .5f * side, corner is 0 or 3 ? 1 : 0);
        float angle = share * MathF.Tau, x = MathF.Sin(angle), y = MathF.Cos(angle), reach = .5f / MathF.Max(MathF.Abs(x), MathF.Abs(y));
        Point(.5f + x * reach * side, .5f + y * reach);
        for (int i = 1; i < mesh.Count - 1; i++) mesh.AddTriangle(0, i, i + 1);
    }
}
