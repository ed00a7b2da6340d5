/// <summary>The hero's rival in the battle of the camps. The server moves him and calls him an NPC; here he is a player.</summary>
public partial class GA_PlayerXMZZ : GActorToldPlayer
{
    /// <summary>The fight image of a real player; whoever else stands in the list is a robot.</summary>
    const int RealPlayer = 30403001;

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

    private protected override void Appear(H0406_tagNPCAppear seen)
    {
        if (!xmzzDict.TryGetValue((int)seen.NPCID, out var rival)) return;
        bool real = seen.NPCID == RealPlayer;
        Read(new()
        {
            job = rival.job, level = rival.level, name = rival.name, FamilyID = rival.FamilyID, FamilyName = rival.FamilyName ?? "",
            hp = real ? rival.hp : seen.NPCHP, maxHp = real ? rival.maxHp : seen.MaxHP,
        });
        Wear([.. (rival.itemDatas ?? []).Select(static one => new CEquipInfo(one.id, one.place))]);
        IdleImmediate();
    }
}
