/// <summary>The parts of a map that the client plays by itself: monsters, finds and fights of quests.</summary>
public partial class ClientSceneManager : Singleton<ClientSceneManager>
{
    /// <summary>After a new login, nothing of the old one goes on.</summary>
    [StandIn("scenes of the client alone")] public void ReConnectClear() { }
    /// <summary>New players' fights are played by the client.</summary>
    public bool IsClientFightMode { get; private set; }
    /// <summary>Where somebody last fell.</summary>
    public Vector3 lastDeadPos { get; set; }
    /// <summary>The event that called him is a step further.</summary>
    public void NpcDead(int eventID, GActor npc, int npcID) => lastDeadPos = npc.Pos;

    /// <summary>Some of a quest's values steer the scene.</summary>
    public void Handle_0820(H0820_tagMissionDict value)
    {
        if (value.DictKey == "gonpc") MapTransferUtility.Instance.MoveToNPC((int)value.DictValue, 0, false);
        else if (value.DictKey == "xinshou" && value.DictValue < 2) IsClientFightMode = value.DictValue == 1;
    }
}
