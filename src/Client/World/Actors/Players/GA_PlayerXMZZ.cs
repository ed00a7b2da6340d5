/// <summary>The hero's opponent in the battle of the camps. The server treats this player as an NPC and moves him.</summary>
public partial class GA_PlayerXMZZ : GActorNpcPlayer
{
    /// <summary>NPC id that stands for the copy of a real player. All other ids are robots.</summary>
    const int RealPlayer = 30403001;

    /// <summary>NPC ids that appear as players, with their data.</summary>
    public static readonly Dictionary<int, XmzzTargetInfo> xmzzDict = [];

    /// <summary>Data and equipment of such an opponent.</summary>
    public class XmzzTargetInfo
    {
        public byte job;
        public uint playerID, FamilyID, hp, maxHp;
        public string? FamilyName;
        public string name = "";
        public ushort level;
        public List<(int id, int place)>? itemDatas;
    }

    private protected override void InitAppearance(H0406_tagNPCAppear record)
    {
        if (!xmzzDict.TryGetValue((int)record.NPCID, out var rival)) return;
        bool isRealPlayer = record.NPCID == RealPlayer;
        CopyInfo(new()
        {
            job = rival.job, level = rival.level, name = rival.name, FamilyID = rival.FamilyID, FamilyName = rival.FamilyName ?? "",
            hp = isRealPlayer ? rival.hp : record.NPCHP, maxHp = isRealPlayer ? rival.maxHp : record.MaxHP,
        });
        PutOnItems([.. (rival.itemDatas ?? []).Select(static one => new CEquipInfo(one.id, one.place))]);
        IdleImmediate();
    }
}
