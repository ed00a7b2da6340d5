/// <summary>Position and scale of a treasure's models in the ring, and the camera for the close view.</summary>
public class Treasure3DConfig : DataAsset
{
    public class TreasureParam { public Vector3 position, rotation, scale = Vector3.One; }

    public int treasureId;
    /// <summary>Prefab of the floating name, or empty for none.</summary>
    public string treasureNamePrefab = "";
    public TreasureParam nameParam = new(), modelParam = new(), bottomParam = new(), lockSfxParam = new(), specialSfxParam = new(),
        cameraTweenParam = new(), renderCameraParam = new();
}

/// <summary>Positions of the level points on a treasure's picture.</summary>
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

/// <summary>Positions of the bosses on a demon treasure's map.</summary>
public class DemonDungeonScriptable : DataAsset
{
    public int treasureId;
    public List<Vector3> positions = [];

    public Vector3 GetPosition(int index) => positions.ElementAtOrDefault(index);
}
