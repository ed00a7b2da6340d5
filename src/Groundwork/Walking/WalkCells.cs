namespace Groundwork;

/// <summary>
/// The cells of the walk map as bits, stored by rows and by columns, so that the search can check 64 cells at a time. The cells at the edge are
/// always blocked.
/// </summary>
sealed class WalkCells
{
    internal const float Size = .5f;

    internal readonly Vector2 Origin;
    internal readonly int Width, Depth;
    readonly int rowWords, columnWords;
    readonly ulong[] rows, columns;
    readonly bool[] ground;
    readonly ushort[] blocks;
    int[]? regions;
    int[] regionSizes = [];

    internal WalkCells(Vector2 from, int width, int depth)
    {
        Origin = from - new Vector2(Size);
        (Width, Depth) = (width + 2, depth + 2);
        (rowWords, columnWords) = (Width / 64 + 1, Depth / 64 + 1);
        (rows, columns) = (new ulong[rowWords * Depth], new ulong[columnWords * Width]);
        (ground, blocks) = (new bool[Width * Depth], new ushort[Width * Depth]);
    }

    internal int GetIndex(int x, int z) => z * Width + x;
    internal (int X, int Z) GetCell(Vector2 point)
    {
        var at = (point - Origin) / Size;
        return ((int)MathF.Floor(Math.Clamp(at.X, 0, Width - 1)), (int)MathF.Floor(Math.Clamp(at.Y, 0, Depth - 1)));
    }
    internal Vector2 GetCorner(int x, int z) => Origin + new Vector2(x, z) * Size;
    internal Vector2 GetMiddle(int x, int z) => Origin + new Vector2(x + .5f, z + .5f) * Size;

    internal bool IsFree(int x, int z) => (rows[z * rowWords + (x >> 6)] >> x & 1) != 0;

    /// <summary>Marks a cell as walkable ground or not. Cells at the edge stay blocked.</summary>
    internal void SetGround(int x, int z, bool free)
    {
        if (x <= 0 || z <= 0 || x >= Width - 1 || z >= Depth - 1) return;
        ground[GetIndex(x, z)] = free;
        Refresh(x, z);
    }

    /// <summary>Changes the number of blocks on a cell by 1 or -1.</summary>
    internal void Block(int cell, int change)
    {
        blocks[cell] = (ushort)(blocks[cell] + change);
        Refresh(cell % Width, cell / Width);
    }

    void Refresh(int x, int z)
    {
        int cell = GetIndex(x, z);
        bool free = ground[cell] && blocks[cell] == 0;
        if (free == IsFree(x, z)) return;
        rows[z * rowWords + (x >> 6)] ^= 1ul << x;
        columns[x * columnWords + (z >> 6)] ^= 1ul << z;
        regions = null;
    }

    /// <summary>
    /// Searches along a row for the next cell at which the path may have to turn: where an obstacle beside it ends, or the goal. Returns -1 if
    /// the row is blocked before that.
    /// </summary>
    internal int SearchRow(int x, int z, int step, int goalX) => SearchLine(rows, rowWords, z, x, step, goalX);
    internal int SearchColumn(int x, int z, int step, int goalZ) => SearchLine(columns, columnWords, x, z, step, goalZ);

    static int SearchLine(ulong[] bits, int words, int line, int at, int step, int goal)
    {
        int first = line * words, found = step > 0 ? SearchForward(bits, first, words, at + 1) : SearchBackward(bits, first, words, at - 1);
        bool open = found >= 0;
        int end = open ? found : ~found;
        if (goal >= 0 && (step > 0 ? goal > at && goal < end : goal < at && goal > end)) return goal;
        return open ? end : -1;
    }

    /// <summary>The position of the next turn, or its complement (~) if the line is blocked there.</summary>
    static int SearchForward(ulong[] bits, int first, int words, int from)
    {
        for (int word = from >> 6; ; word++)
        {
            ulong blocked = ~bits[first + word];
            ulong turns = FindOpenings(bits, first - words + word, word > 0) | FindOpenings(bits, first + words + word, word > 0);
            ulong stops = blocked | turns;
            if (word == from >> 6) stops &= ulong.MaxValue << from;
            if (stops == 0) continue;
            int bit = BitOperations.TrailingZeroCount(stops);
            return (blocked >> bit & 1) != 0 ? ~(word * 64 + bit) : word * 64 + bit;
        }
    }

    static int SearchBackward(ulong[] bits, int first, int words, int from)
    {
        for (int word = from >> 6; ; word--)
        {
            ulong blocked = ~bits[first + word];
            ulong turns = FindOpeningsBackward(bits, first - words + word, word < words - 1) | FindOpeningsBackward(bits, first + words + word,
                word < words - 1);
            ulong stops = blocked | turns;
            if (word == from >> 6) stops &= ulong.MaxValue >> (63 - (from & 63));
            if (stops == 0) continue;
            int bit = 63 - BitOperations.LeadingZeroCount(stops);
            return (blocked >> bit & 1) != 0 ? ~(word * 64 + bit) : word * 64 + bit;
        }
    }

    /// <summary>The free cells behind a blocked one.</summary>
    static ulong FindOpenings(ulong[] bits, int at, bool before) => bits[at] & ~(bits[at] << 1 | (before ? bits[at - 1] >> 63 : 0));
    static ulong FindOpeningsBackward(ulong[] bits, int at, bool after) => bits[at] & ~(bits[at] >> 1 | (after ? bits[at + 1] << 63 : 0));

    /// <summary>Cells with the same number are connected. Blocked cells have 0.</summary>
    internal int GetRegion(int x, int z) => (regions ??= FindRegions())[GetIndex(x, z)];
    /// <summary>The number of cells that are connected with this one, including itself. 0 for a blocked cell.</summary>
    internal int GetRegionSize(int x, int z) => GetRegion(x, z) is var region && region == 0 ? 0 : regionSizes[region];

    /// <summary>
    /// True if a step leads directly from one cell to the other, or stays in it. Almost all steps do. This doesn't need the regions, which have to be
    /// found again after each change of the map.
    /// </summary>
    /// <param name="to">A free cell.</param>
    internal bool AreAdjacent((int X, int Z) from, (int X, int Z) to) => (Math.Abs(to.X - from.X), Math.Abs(to.Z - from.Z)) switch
    {
        (0, 0) or (0, 1) or (1, 0) => true,
        (1, 1) => IsFree(from.X, to.Z) || IsFree(to.X, from.Z),
        _ => false,
    };

    int[] FindRegions()
    {
        var found = new int[Width * Depth];
        var regionRoots = new List<int> { 0 };
        for (int cell = Width; cell < found.Length; cell++)
        {
            if (!IsFree(cell % Width, cell / Width)) continue;
            int left = found[cell - 1], below = found[cell - Width];
            if (left == 0 && below == 0) { found[cell] = regionRoots.Count; regionRoots.Add(regionRoots.Count); }
            else if (left == 0 || below == 0 || left == below) found[cell] = Math.Max(left, below);
            else { found[cell] = left; Connect(left, below); }
        }
        for (int i = 1; i < regionRoots.Count; i++) regionRoots[i] = regionRoots[regionRoots[i]];
        regionSizes = new int[regionRoots.Count];
        for (int cell = 0; cell < found.Length; cell++) regionSizes[found[cell] = regionRoots[found[cell]]]++;
        return found;

        int FindRoot(int one) { while (regionRoots[one] != one) one = regionRoots[one] = regionRoots[regionRoots[one]]; return one; }
        void Connect(int one, int other)
        {
            (one, other) = (FindRoot(one), FindRoot(other));
            if (one < other) regionRoots[other] = one; else regionRoots[one] = other;
        }
    }

    /// <summary>The nearest walkable point within this distance, optionally in a certain region.</summary>
    internal Vector2? FindNearest(Vector2 to, float reach, int region = 0)
    {
        var (x, z) = GetCell(to);
        Vector2? best = null;
        float limit = reach, outside = Vector2.Distance(to, Clamp(to, x, z));
        for (int ring = 0; ring <= Math.Max(Width, Depth); ring++)
        {
            // All cells in this ring and the next ones are at least this far away.
            if (MathF.Max(outside, (ring - 1) * Size) > limit) break;
            for (int i = -ring; i <= ring; i++)
            {
                CheckCell(x + i, z - ring);
                if (ring == 0) break;
                CheckCell(x + i, z + ring);
                if (Math.Abs(i) == ring) continue;
                CheckCell(x - ring, z + i);
                CheckCell(x + ring, z + i);
            }
        }
        return best;

        void CheckCell(int cx, int cz)
        {
            if (cx < 0 || cz < 0 || cx >= Width || cz >= Depth || !IsFree(cx, cz) || (region != 0 && GetRegion(cx, cz) != region)) return;
            var point = Clamp(to, cx, cz);
            float distance = Vector2.Distance(to, point);
            if (distance <= limit && (best is null || distance < limit)) (best, limit) = (point, distance);
        }
    }

    /// <summary>Slightly inside the cell, because a point on the edge could be counted as the neighbouring cell.</summary>
    Vector2 Clamp(Vector2 to, int x, int z) => Vector2.Clamp(to, GetCorner(x, z) + new Vector2(.001f), GetCorner(x + 1, z + 1) - new Vector2(.001f));

    // Slightly smaller than a cell, so that cells are not blocked if a shape only touches their edge.
    const float Half = Size / 2 - .01f;

    internal IEnumerable<int> FindUnderCylinder(Vector2 middle, float radius)
    {
        foreach (int cell in GetCellsAround(middle, radius))
        {
            var at = GetMiddle(cell % Width, cell / Width);
            if (Vector2.DistanceSquared(middle, Vector2.Clamp(middle, at - new Vector2(Half), at + new Vector2(Half))) < radius * radius)
                yield return cell;
        }
    }

    /// <summary>The cells under a rotated rectangle. Two rectangles overlap if they overlap on all four axes.</summary>
    internal IEnumerable<int> FindUnderBox(Vector2 middle, Vector2 half, Vector3 forward)
    {
        var ahead = new Vector2(forward.X, forward.Z) is var flat && flat.LengthSquared() > 1e-6f ? Vector2.Normalize(flat) : Vector2.UnitY;
        var across = new Vector2(ahead.Y, -ahead.X);
        float reach = Half * (MathF.Abs(ahead.X) + MathF.Abs(ahead.Y));
        var wide = half.X * Vector2.Abs(across) + half.Y * Vector2.Abs(ahead) + new Vector2(Half);
        foreach (int cell in GetCellsAround(middle, half.Length()))
        {
            var offset = GetMiddle(cell % Width, cell / Width) - middle;
            if (MathF.Abs(Vector2.Dot(offset, across)) < half.X + reach && MathF.Abs(Vector2.Dot(offset, ahead)) < half.Y + reach
                && MathF.Abs(offset.X) < wide.X && MathF.Abs(offset.Y) < wide.Y) yield return cell;
        }
    }

    IEnumerable<int> GetCellsAround(Vector2 middle, float reach)
    {
        var (fromX, fromZ) = GetCell(middle - new Vector2(reach));
        var (toX, toZ) = GetCell(middle + new Vector2(reach));
        for (int z = fromZ; z <= toZ; z++) for (int x = fromX; x <= toX; x++) yield return GetIndex(x, z);
    }
}
