namespace Brindle;

// Components for a map editor: the same data as in MapData, as objects of a scene. Positions and sizes come from the objects.

[PublicApi] public class Bhv_MapData : Component
{
    public int id;
    public bool showTriggerList, showEventList, showTransferList;
    public List<Bhv_MapTrigger> triggerList = [];
    public List<Bhv_Evt> eventList = [];
    public List<Bhv_Trasfer> transferList = [];
}

public class Bhv_MapTrigger : Component
{
    public int id, prevID = -1, nextID = -1;
    public MapTrigger.E_TriggerType triggerType;
    public Evt.E_EventType type;
    public List<int> eventIDList = [];
}

public abstract class Bhv_Evt : Component
{
    public int id;
    public Evt.E_EventType type;

    [PublicApi] public virtual void Import(BinaryReader reader) => (type, id) = ((Evt.E_EventType)reader.ReadByte(), reader.ReadByte());
}

[PublicApi] public class Bhv_Evt_RefreshMonster : Bhv_Evt
{
    public Evt_RefreshMonster.E_OverCondition overCondition;
    public Evt_RefreshMonster.E_RefreshType refreshType;
    public List<Bhv_MonsterData> monsterList = [];
    public int conditionParam, overParam, nextEventID = -1;
}

[PublicApi] public class Bhv_Evt_RefreshSceneObject : Bhv_Evt
{
    public List<Bhv_SceneObjectData> sceneObjList = [];
}

public class Bhv_MonsterData : Component
{
    public uint npcID;
    public string resName = "";
    public byte ai;
    public int faceDir;
}

public class Bhv_SceneObjectData : Component
{
    public string resName = "";
    public bool isObstacle;
}

public class Bhv_Trasfer : Component
{
    public int id, param;
    public MapTrasfer.E_TransferType transferType;
    public List<Bhv_TransferPoint> pointList = [];
}

public class Bhv_TransferPoint : Component
{
    const string Flight = "Fly_500";

    public int effectID = -1;
    public string stateNameFront = Flight, stateNameBack = Flight;
    /// <summary>In seconds.</summary>
    public float flyTimeFront = 2, flyTimeBack = 2;
}
