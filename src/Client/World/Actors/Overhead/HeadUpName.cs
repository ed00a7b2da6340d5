namespace Vexal.UI;

/// <summary>Somebody's name over his head. Each kind of actor has a layout of its own.</summary>
public partial class HeadUpName : HUDBehaviour
{
    public enum Pattern { Hero, Player, Monster, FunctionNPC, NpcReborn }

    public struct PlayerInfo
    {
        public uint realm, title;
        public string name, alliance;
        /// <summary>His player is away; the server plays him.</summary>
        public bool isHang;
    }

    Label m_PlayerName;
    Label? m_AllianceName;
    IceCrystalScoreBehaviour? m_IceCrystalScore;

    public Pattern pattern { get; private set; }

    static string LayoutOf(Pattern pattern) => "HeadUpName_" + pattern;

    public static HeadUpName? RequireHeadUpName(Pattern pattern, Placement target, float offsetY, Viewer? camera)
    {
        var name = Float<HeadUpName>(LayoutOf(pattern), target, offsetY, camera, static root => root.nameCanvas);
        if (name is not null) name.pattern = pattern;
        return name;
    }

    public static void Recycle(HeadUpName? name) { if (name.Live() is { } back) Sink(back, LayoutOf(back.pattern)); }

    public void SetPlayerInfo(PlayerInfo info)
    {
        m_PlayerName.Text = info.name;
        SetAlliance(info.alliance);
    }

    public void SetAlliance(string? alliance)
    {
        if (m_AllianceName.Live() is not { } line) return;
        line.Owner.Active = !string.IsNullOrEmpty(alliance);
        line.Text = alliance ?? "";
    }

    public void SetNPCName(string name) => m_PlayerName.Text = name;
    public void SetNPCName(int id) { if (NPCConfig.Get(id) is { } npc) SetNPCName(npc.charName); }

    public void SetMonsterInfo(int npcId, int level)
    {
        if (NPCConfig.Get(npcId) is { } npc) SetNPCName(npc.charName + Language.Get("HeadUpName_Monster", level));
        m_IceCrystalScore.Live()?.Display(npcId);
    }

    public void SetNameColor(TextColType type) => m_PlayerName.Colour = UIHelper.GetUIColor(type, false);
    TextColType Usual => pattern == Pattern.Hero ? TextColType.Green : TextColType.White;
    public void SetRedName(bool isRed) => SetNameColor(isRed ? TextColType.Red : Usual);
    public void SetGrayName(bool isGray) => SetNameColor(isGray ? TextColType.Gray : Usual);
}
