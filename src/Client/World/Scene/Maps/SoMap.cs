public enum E_ClientNpcType { Func, Fight }

/// <summary>What the client does on a map when a quest begins or the hero enters a room: it calls monsters and closes ways.</summary>
public partial class SoMap : DataAsset
{
    public enum E_EventType { RefreshNpc, CreateImpasse, ShowDialog, ShowTip, ShowIconTip, ShowGuide, PlayEffect }
    public enum E_TriggerType { Mission, Area }

    public int mapID;
    public List<MissionTrigger> missionTriggerList = [];
    public List<AreaTrigger> areaTriggerList = [];

    /// <summary>The quest of that number begins it.</summary>
    public class MissionTrigger
    {
        public int id, state;
        public List<RefreshNPC> refreshNPCList = [];
        public List<CreateImpasse> createImpasseList = [];
    }

    /// <summary>The hero begins it by walking into the box.</summary>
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

    /// <summary>Monsters that come in waves.</summary>
    public class RefreshNPC : MapEvent
    {
        public RefreshNPC() => eventType = E_EventType.RefreshNpc;

        public int NpcID;
        public E_ClientNpcType npcType;
        public Vector3 position;
        /// <summary>Each stands so far from the place, anywhere around it.</summary>
        public bool randomPostion;
        public float randomDist;
        public Vector3 eulerAngles;
        /// <summary>How many in a wave, and seconds between two of them; how many waves, and seconds between these.</summary>
        public int count = 1;
        public float refreshInterval;
        public int waveCount = 1;
        public float waveInterval;
    }

    /// <summary>Something that one has to walk around for as long as its object is there.</summary>
    public partial class CreateImpasse : MapEvent
    {
        public CreateImpasse() => eventType = E_EventType.CreateImpasse;

        public int id;
        public Vector3 position, eulerAngles, localScale;
        public int effectID = -1;

        [Spare] public void Carve() => General(position, eulerAngles, localScale);
    }
}
