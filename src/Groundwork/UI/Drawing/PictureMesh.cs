namespace Groundwork;

/// <summary>Creates the meshes for the different ways to draw a sprite.</summary>
static class PictureMesh
{
    /// <summary>If a sprite would have to be repeated more often than this, it is stretched instead.</summary>
    const int MaxTiles = 2000;

    internal static Extent GetUv(Sprite? sprite) => sprite?.Uv ?? new(0, 0, 1, 1);

    /// <summary>Draws nine parts: the corners keep their size, the edges are stretched in one direction and the middle in both.</summary>
    internal static void Slice(MeshBuilder mesh, Extent area, Sprite? sprite, Tint colour)
    {
        var borders = sprite?.Borders ?? default;
        var uv = GetUv(sprite);
        if (sprite is null || borders == default || sprite.Size.X <= 0 || sprite.Size.Y <= 0) { mesh.AddQuad(area, uv, colour); return; }
        var (left, right) = FitBorders(borders.X, borders.Z, area.Width);
        var (low, high) = FitBorders(borders.Y, borders.W, area.Height);
        var (perX, perY) = (uv.Width / sprite.Size.X, uv.Height / sprite.Size.Y);
        ReadOnlySpan<float> x = [area.X, area.X + left, area.Right - right, area.Right], y = [area.Y, area.Y + low, area.Top - high, area.Top];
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

    internal static void Tile(MeshBuilder mesh, Extent area, Sprite sprite, Tint colour)
    {
        var (size, uv) = (sprite.Size, sprite.Uv);
        if (size.X <= 0 || size.Y <= 0 || MathF.Ceiling(area.Width / size.X) * MathF.Ceiling(area.Height / size.Y) > MaxTiles)
        {
            mesh.AddQuad(area, uv, colour);
            return;
        }
        for (float y = area.Y; y < area.Top - .001f; y += size.Y)
            for (float x = area.X; x < area.Right - .001f; x += size.X)
            {
                float width = MathF.Min(size.X, area.Right - x), height = MathF.Min(size.Y, area.Top - y);
                mesh.AddQuad(new(x, y, width, height), uv with { Width = uv.Width * width / size.X, Height = uv.Height * height / size.Y }, colour);
            }
    }

    internal static void Fill(MeshBuilder mesh, Extent area, Sprite? sprite, Tint colour, FillDirection direction, float fraction, bool reversed)
    {
        if (fraction <= 0) return;
        if (direction == FillDirection.Round && fraction < 1) { FillRound(mesh, area, GetUv(sprite), colour, fraction, reversed); return; }
        if (direction == FillDirection.Round) fraction = 1;
        bool across = direction != FillDirection.Up;
        var part = across ? area with { Width = area.Width * fraction } : area with { Height = area.Height * fraction };
        if (reversed) part = across ? part with { X = area.Right - part.Width } : part with { Y = area.Top - part.Height };
        // A sprite with borders is a progress bar, whose end keeps its shape at any length.
        if (sprite is not null && sprite.Borders != default) { Slice(mesh, part, sprite, colour); return; }
        var uv = GetUv(sprite);
        mesh.AddQuad(part, new(uv.X + uv.Width * (part.X - area.X) / area.Width, uv.Y + uv.Height * (part.Y - area.Y) / area.Height,
            uv.Width * part.Width / area.Width, uv.Height * part.Height / area.Height), colour);
    }

    /// <summary>Draws a sector around the centre, clockwise from the top unless reversed.</summary>
    static void FillRound(MeshBuilder mesh, Extent area, Extent uv, Tint colour, float fraction, bool reversed)
    {
        float side = reversed ? -1 : 1;
        void AddPoint(float x, float y) =>
            mesh.Add(new(new(area.X + area.Width * x, area.Y + area.Height * y, 0), colour, new(uv.X + uv.Width * x, uv.Y + uv.Height * y)));
        AddPoint(.5f, .5f);
        AddPoint(.5f, 1);
        // Adds the corners that the sector includes. They are at 1/8, 3/8, 5/8 and 7/8 of the circle.
        for (int corner = 0; corner < 4 && fraction > (corner * 2 + 1) / 8f; corner++)
            AddPoint(corner < 2 ? .5f + .5f * side : .5f - .5f * side, corner is 0 or 3 ? 1 : 0);
        float angle = fraction * MathF.Tau, x = MathF.Sin(angle), y = MathF.Cos(angle), reach = .5f / MathF.Max(MathF.Abs(x), MathF.Abs(y));
        AddPoint(.5f + x * reach * side, .5f + y * reach);
        for (int i = 1; i < mesh.Count - 1; i++) mesh.AddTriangle(0, i, i + 1);
    }
}
