/// <summary>How a treasure stands in the ring of its category, and from where one looks at it closely.</summary>
public class Treasure3DConfig : DataAsset
{
    public class TreasureParam { public Vector3 position, rotation, scale = Vector3.One; }

    public int treasureId;
    /// <summary>Its floating name; empty for none.</summary>
    public string treasureNamePrefab = "";
    public TreasureParam nameParam = new(), modelParam = new(), bottomParam = new(), lockSfxParam = new(), specialSfxParam = new(),
        cameraTweenParam = new(), renderCameraParam = new();
}

/// <summary>Where the points of a treasure's picture lie.</summary>
public class TreasureMeridianConfig : DataAsset
{
    public class StagePoint
    {
        public Vector2 position;
        public float scale = 1, scaleTweenDelay, scaleTweenTo = 0.5f;
        public int effect;
    }

    int m_TreasureId;
    readonly List<StagePoint> m_StagePoints = [];

    public int treasureId { get => m_TreasureId; set => m_TreasureId = value; }

    public int stagePointNum
    {
        get => m_StagePoints.Count;
        set
        {
            while (m_StagePoints.Count < value) m_StagePoints.Add(new());
            m_StagePoints.RemoveRange(value, m_StagePoints.Count - value);
        }
    }

    public StagePoint? this[int index] => m_StagePoints.ElementAtOrDefault(index);
}

/// <summary>Where the lodgers of a treasure of the demons are marked on its map.</summary>
public class DemonDungeonScriptable : DataAsset
{
    public int treasureId;
    public List<Vector3> positions = [];

    public Vector3 GetPosition(int index) => positions.ElementAtOrDefault(index);
}
