/// <summary>
/// A grid of positions around the hero that moves with him. Each attacker takes a free position on its own side, so that they don't stand inside
/// each other.
/// </summary>
public partial class HeroRoundGird : Singleton<HeroRoundGird>
{
    const float CellWidth = 0.5f, Height = 0.5f, WalkableTolerance = 0.02f;

    public class GirdNode
    {
        public int index, column, row;
        /// <summary>Distance from the hero.</summary>
        public float dis;
        /// <summary>Instance id of the attacker at this position; 0 for none. A position that is taken but has no owner isn't walkable.</summary>
        public uint ownerSID;
    }

    /// <summary>The positions by quadrant, as seen from the hero: (+x, +z), (-x, +z), (-x, -z), (+x, -z).</summary>
    readonly List<GirdNode>[] quadrants = [[], [], [], []];
    readonly Dictionary<int, GirdNode> m_NodeDict = [];
    readonly Dictionary<int, bool> m_NodeEmpty = [];
    float m_OffsetX, m_OffsetY;
    int m_Row, m_Column, m_Half;
    bool m_Inited;

    static GA_Hero? Hero => PlayerDatas.Instance.hero;

    public void Init(int row, int column)
    {
        if (m_Inited) return;
        m_Inited = true;
        (m_Row, m_Column, m_Half) = (row, column, row / 2);
        (m_OffsetX, m_OffsetY) = (CellWidth * column / 2, Height * row / 2);
        AddPositions(quadrants[0], m_Half, m_Row, m_Half, m_Column);
        AddPositions(quadrants[1], m_Half, m_Row, 0, m_Half);
        AddPositions(quadrants[2], 0, m_Half, 0, m_Half);
        AddPositions(quadrants[3], 0, m_Half, m_Half, m_Column);
    }

    void AddPositions(List<GirdNode> quarter, int fromRow, int toRow, int fromColumn, int toColumn)
    {
        for (int row = fromRow; row < toRow; row++)
            for (int column = fromColumn; column < toColumn; column++)
            {
                var node = new GirdNode { index = column + row * m_Column, column = column, row = row };
                node.dis = GetDistance(node);
                quarter.Add(node);
                (m_NodeDict[node.index], m_NodeEmpty[node.index]) = (node, true);
            }
        quarter.Sort(_Sort);
    }

    [PublicApi] public void UnInit()
    {
        foreach (var quarter in quadrants) quarter.Clear();
        m_NodeDict.Clear();
        m_NodeEmpty.Clear();
        m_Inited = false;
    }

    public GirdNode? Get(int row, int column) => m_NodeDict.GetValueOrDefault(column + row * m_Column);
    public float GetDistance(GirdNode node) => new Vector2(CellWidth * (node.column - m_Half), Height * (node.row - m_Half)).Length();

    public Vector3 GetRealPos(GirdNode node) =>
        Hero is { } hero ? hero.Pos + new Vector3(CellWidth * (node.column - m_Half), 0, Height * (node.row - m_Half)) : default;

    /// <summary>The farthest positions come first.</summary>
    public static int _Sort(GirdNode a, GirdNode b) => b.dis.CompareTo(a.dis);

    /// <param name="limitDis">The position must be nearer to the hero than this.</param>
    public GirdNode? Request(uint sid, Vector3 pos, float limitDis)
    {
        if (Hero is not { } hero) return null;
        if (MathUtility.DistanceSqrtXZ(pos, hero.Pos) < limitDis * limitDis)
        {
            int indexBelow = (int)((m_OffsetX + pos.X - hero.Pos.X) / CellWidth) + m_Column * (int)((pos.Z - hero.Pos.Z + m_OffsetY) / Height);
            if (m_NodeDict.TryGetValue(indexBelow, out var current) && (m_NodeEmpty[indexBelow] || current.ownerSID == sid))
                return Occupy(current, sid);
        }
        foreach (var node in quadrants[GetQuadrant(pos, hero.Pos)])
        {
            if (node.dis >= limitDis) continue;
            if (m_NodeEmpty[node.index])
            {
                if (CanStand(node)) return Occupy(node, sid);
                m_NodeEmpty[node.index] = false;
            }
            else if (node.ownerSID == 0) m_NodeEmpty[node.index] = CanStand(node);
            else if (node.ownerSID == sid) return node;
        }
        return null;
    }

    static int GetQuadrant(Vector3 pos, Vector3 hero)
    {
        if (pos.Z >= hero.Z) return pos.X >= hero.X ? 0 : 1;
        return pos.X > hero.X ? 3 : 2;
    }

    bool CanStand(GirdNode node) => WalkMap.FindNearest(GetRealPos(node) with { Y = 0 }, WalkableTolerance, out _);

    GirdNode Occupy(GirdNode node, uint sid)
    {
        (m_NodeEmpty[node.index], node.ownerSID) = (false, sid);
        return node;
    }

    public void Release(int id) { if (m_NodeDict.TryGetValue(id, out var node)) (m_NodeEmpty[id], node.ownerSID) = (true, 0); }
}
