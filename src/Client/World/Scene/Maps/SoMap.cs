public enum E_ClientNpcType { Func, Fight }

/// <summary>Events that the client runs when a quest starts or the hero enters an area: creating monsters and barriers.</summary>
public partial class SoMap : DataAsset
{
    public enum E_EventType { RefreshNpc, CreateImpasse, ShowDialog, ShowTip, ShowIconTip, ShowGuide, PlayEffect }
    public enum E_TriggerType { Mission, Area }

    public int mapID;
    public List<MissionTrigger> missionTriggerList = [];
    public List<AreaTrigger> areaTriggerList = [];

    /// <summary>Starts with the quest of this id.</summary>
    public class MissionTrigger
    {
        public int id, state;
        public List<RefreshNPC> refreshNPCList = [];
        public List<CreateImpasse> createImpasseList = [];
    }

    /// <summary>Starts when the hero enters the box.</summary>
    public class AreaTrigger
    {
        public int id;
        public Vector3 position, eulerAngle, localScale;
        public List<RefreshNPC> refreshNPCList = [];
        public List<CreateImpasse> createImpasseList = [];
    }

    public class MapEvent
    {
        public E_EventType eventType;
    }

    /// <summary>Monsters that appear in waves.</summary>
    public class RefreshNPC : MapEvent
    {
        public RefreshNPC() => eventType = E_EventType.RefreshNpc;

        public int NpcID;
        public E_ClientNpcType npcType;
        public Vector3 position;
        /// <summary>Each monster appears at this distance from the position, in a random direction.</summary>
        public bool randomPostion;
        public float randomDist;
        public Vector3 eulerAngles;
        /// <summary>Monsters per wave.</summary>
        public int count = 1;
        /// <summary>Seconds between two monsters of a wave.</summary>
        public float refreshInterval;
        /// <summary>Number of waves.</summary>
        public int waveCount = 1;
        /// <summary>Seconds between two waves.</summary>
        public float waveInterval;
    }

    /// <summary>A barrier. It exists as long as its object.</summary>
    public partial class CreateImpasse : MapEvent
    {
        public CreateImpasse() => eventType = E_EventType.CreateImpasse;

        public int id;
        public Vector3 position, eulerAngles, localScale;
        public int effectID = -1;

        [PublicApi] public void Carve() => General(position, eulerAngles, localScale);
    }
}
