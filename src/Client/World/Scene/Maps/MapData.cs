using System.Text;

namespace Brindle;

/// <summary>
/// Parts of a map that the client handles without the server: areas that create monsters, and paths on which the hero jumps over cliffs or water.
/// </summary>
public partial class MapData
{
    public const string MapEditorData_Suffix = "MapData_";

    public int id;
    public MapTrigger[] triggers = [];
    public readonly Dictionary<int, Evt> eventDict = [];
    public MapTrasfer[] transfers = [];

    /// <summary>Reads the file each time. Returns null if the map has none.</summary>
    [HiddenFromLua] public static MapData? LoadFormFile(int mapID)
    {
        var path = AssetVersionUtility.GetAssetFilePath($"config/{MapEditorData_Suffix}{mapID}.txt");
        if (!File.Exists(path)) return null;
        using var file = File.OpenRead(path);
        var map = new MapData();
        if (IsText(file)) map.Load(System.Xml.Linq.XElement.Load(file));
        else
        {
            using var reader = new BinaryReader(file, Encoding.UTF8);
            map.Load(reader);
        }
        return map;
    }

    public void Load(BinaryReader reader)
    {
        id = reader.ReadInt32();
        triggers = reader.ReadArray<MapTrigger>(46, static (trigger, from) => trigger.Load(from));
        for (int left = reader.ReadInt32(); left > 0; left--)
        {
            var type = (Evt.E_EventType)reader.ReadByte();
            Evt? mapEvent = type switch { Evt.E_EventType.Enemy => new Evt_RefreshMonster(), Evt.E_EventType.SceneObject =>
                new Evt_RefreshSceneObject(), _ => null };
            if (mapEvent is null) continue;
            mapEvent.type = type;
            mapEvent.Load(reader);
            eventDict[mapEvent.id] = mapEvent;
        }
        transfers = reader.ReadArray<MapTrasfer>(9, static (path, from) => path.Load(from));
    }
}

/// <summary>An area of the map that starts events.</summary>
public partial class MapTrigger
{
    public enum E_TriggerType : byte { Trigger, EnterStage, Mission }

    public Evt.E_EventType type;
    public E_TriggerType triggerType;
    public int prevID, nextID, id;
    public int[] evevntIDs = [];
    /// <summary>Centre of the area, and its full size.</summary>
    public Vector3 position, size;
    public float rotationY;

    public void Load(BinaryReader reader)
    {
        id = reader.ReadInt32();
        triggerType = (E_TriggerType)reader.ReadByte();
        type = (Evt.E_EventType)reader.ReadByte();
        prevID = reader.ReadInt32();
        nextID = reader.ReadInt32();
        position = reader.ReadPosition();
        size = new(reader.ReadSingle(), 1, reader.ReadSingle());
        rotationY = reader.ReadSingle();
        evevntIDs = new int[reader.ReadCount(sizeof(int))];
        for (int i = 0; i < evevntIDs.Length; i++) evevntIDs[i] = reader.ReadInt32();
    }
}

public abstract partial class Evt
{
    public enum E_EventType : byte { Enemy, SceneObject }

    public int id;
    public E_EventType type;

    public virtual void Load(BinaryReader reader) => id = reader.ReadInt32();
}

/// <summary>Event that creates monsters.</summary>
public partial class Evt_RefreshMonster : Evt
{
    /// <summary>The event ends after a number of kills or after a number of seconds.</summary>
    public enum E_OverCondition : byte { DeadCount, Time }
    public enum E_RefreshType : byte { All, OneByOneTime, OneByOnePrevDie }

    public MonsterData[] monsters = [];
    public E_OverCondition overCondition;
    public E_RefreshType refreshType;
    public int conditionParam, refreshParam, nextEventID = -1;

    public override void Load(BinaryReader reader)
    {
        base.Load(reader);
        overCondition = (E_OverCondition)reader.ReadByte();
        refreshType = (E_RefreshType)reader.ReadByte();
        refreshParam = reader.ReadInt32();
        conditionParam = reader.ReadInt32();
        nextEventID = reader.ReadInt32();
        monsters = reader.ReadArray<MonsterData>(21, static (monster, from) => monster.Load(from));
    }
}

public partial class MonsterData
{
    public uint npcID;
    public Vector3 position;
    public int ai;
    /// <summary>In degrees; 0 if the direction doesn't matter.</summary>
    public int faceDir;

    public void Load(BinaryReader reader)
    {
        npcID = reader.ReadUInt32();
        ai = reader.ReadByte();
        faceDir = reader.ReadInt32();
        position = reader.ReadPosition();
    }
}

/// <summary>Event that adds objects to the scene.</summary>
public partial class Evt_RefreshSceneObject : Evt
{
    public SceneObjectData[] sceneObjects = [];

    public override void Load(BinaryReader reader)
    {
        base.Load(reader);
        sceneObjects = reader.ReadArray<SceneObjectData>(18, static (thing, from) => thing.Load(from));
    }
}

/// <summary>A path on which the hero jumps from point to point. He can start at either end.</summary>
public partial class MapTrasfer
{
    public enum E_TransferType : byte { None, Current, Other }

    public int id, param;
    public E_TransferType transferType;
    public MapTransferPoint[] transferPoints = [];

    public void Load(BinaryReader reader)
    {
        transferType = (E_TransferType)reader.ReadByte();
        param = reader.ReadInt32();
        transferPoints = reader.ReadArray<MapTransferPoint>(30, static (point, from) => point.Load(from));
    }
}

/// <summary>A point of a jump path. "Front" is the jump to the next point, "back" the jump to the previous one.</summary>
public partial class MapTransferPoint
{
    public int effectID;
    public string stateNameFront = "", stateNameBack = "";
    /// <summary>In seconds.</summary>
    public float flyTimeFront, flyTimeBack;
    public float radius;
    public Vector3 position;

    public void Load(BinaryReader reader)
    {
        effectID = reader.ReadInt32();
        (stateNameFront, flyTimeFront) = (reader.ReadString(), reader.ReadSingle());
        (stateNameBack, flyTimeBack) = (reader.ReadString(), reader.ReadSingle());
        position = reader.ReadPosition();
        radius = reader.ReadSingle();
    }
}

static class MapReading
{
    internal static Vector3 ReadPosition(this BinaryReader reader) => new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());

    /// <summary>Reads a number of elements. It must fit into the rest of the file, so that a damaged file can't allocate huge arrays.</summary>
    internal static int ReadCount(this BinaryReader reader, int minSize)
    {
        int count = reader.ReadInt32();
        return count >= 0 && count <= (reader.BaseStream.Length - reader.BaseStream.Position) / minSize ? count
            : throw new InvalidDataException($"A map file claims {count} parts but is too short for them.");
    }

    /// <param name="minSize">Smallest possible size of an element in bytes.</param>
    internal static T[] ReadArray<T>(this BinaryReader reader, int minSize, Action<T, BinaryReader> load) where T : new()
    {
        var all = new T[reader.ReadCount(minSize)];
        for (int i = 0; i < all.Length; i++) load(all[i] = new(), reader);
        return all;
    }
}
