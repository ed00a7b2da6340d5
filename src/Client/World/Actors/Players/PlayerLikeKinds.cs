/// <summary>A rival whom the server plays.</summary>
public partial class GA_PlayerXMZZ : GActorPlayerBase
{
    /// <summary>By NPC id; whoever stands here appears as a player.</summary>
    public static readonly Dictionary<int, XmzzTargetInfo> xmzzDict = [];

    /// <summary>Who he is, and what he wears: ids of things by their places.</summary>
    public class XmzzTargetInfo
    {
        public byte job;
        public uint playerID, FamilyID, hp, maxHp;
        public string? FamilyName;
        public string name = "";
        public ushort level;
        public List<(int id, int place)>? itemDatas;
    }
}

/// <summary>A player of the server who helps in a dungeon.</summary>
public partial class GA_NpcFightZZPlayer : GActorPlayerBase
{
    /// <summary>Helpers of whom only the number is known.</summary>
    public static readonly List<uint> s_UnCreateObjIDList = [];
    /// <summary>Of which dungeon the rules for helpers are known; -1 for none.</summary>
    public static int cacheMapDataId = -1;

    /// <summary>Takes the looks of that player.</summary>
    [StandIn("helpers' looks")] public void SyncHelpBattle(uint playerID) { }
}

/// <summary>The hero's opponent in a duel that this client plays.</summary>
public partial class GA_PVPClientPlayer : GActorPlayerBase
{
    /// <summary>1: the hero has won.</summary>
    public static event Action<int>? OnResult;
    public static void Result(int winOrLose) => Signals.RaiseEach(OnResult, winOrLose);
}
