namespace Vexal.UI;

// The colour of a name says who somebody is to the hero.
public partial class HeadUpName
{
    const int BlueSide = 2;
    static readonly Tint grey = new(0.5f, 0.5f, 0.5f);

    Label? m_FairyTitle;
    ImageEx? m_FairyFlag, m_AncientKing, m_AncientEnemy;
    IceCrystalScoreBehaviour? m_IceCrystalScore;
    int monsterLevel;
    E_MonsterType monsterType;

    TextColType Usual => pattern == Pattern.Hero ? TextColType.Green : TextColType.White;

    public void SetNameColor(TextColType type) => m_PlayerName.Colour = UIHelper.GetUIColor(type, false);
    public void SetRedName(bool isRed) => SetNameColor(isRed ? TextColType.Red : Usual);
    public void SetYellowName(bool isYellow) => SetNameColor(isYellow ? TextColType.NavyYellow : Usual);

    public void SetGrayName(bool isGray)
    {
        if (isGray) m_PlayerName.Colour = grey; else SetNameColor(Usual);
    }

    /// <summary>In the war of the guilds: a flag, and friend or foe.</summary>
    /// <param name="faction">The side of whoever bears the name; the hero's own name knows its side.</param>
    public void SetFairyLeague(bool on, int faction)
    {
        int own = (int)PlayerDatas.Instance.baseData.faction, side = pattern == Pattern.Hero ? own : faction;
        var colour = side == BlueSide ? TextColType.Blue : TextColType.Red;
        Show(m_FairyFlag, on);
        Show(m_FairyTitle, on);
        if (m_FairyTitle.Live() is { } title) title.Text = Language.Get(on && side != own ? "UnionMatch_Enemy" : "UnionMatch_Ourself");
        foreach (var line in (ReadOnlySpan<Label?>)[m_FairyTitle, m_AllianceName])
            if (line.Live() is { } text) text.Colour = UIHelper.GetUIColor(on ? colour : TextColType.Blue, false);
        if (!on) return;
        m_FairyFlag.Live()?.SetSprite(side == BlueSide ? "FlagBlue" : "FlagRed");
        SetNameColor(pattern == Pattern.Hero ? TextColType.Green : colour);
    }

    // On the old battlefield: who has won most, and whom the hero owes a visit.
    public void SetAncientKing(bool isAncientKing) => Mark(m_AncientKing, isAncientKing, "IntegralKing");
    public void SetAncientEnemy(bool isAncientEnemy) => Mark(m_AncientEnemy, isAncientEnemy, "Enemy");

    void Mark(ImageEx? sign, bool on, string picture)
    {
        if (on) sign.Live()?.SetSprite(picture);
        Show(sign, on);
    }

    /// <summary>A beast with its level, in a colour that warns of what is too strong.</summary>
    public void SetMonsterInfo(int npcId, int level)
    {
        if (NPCConfig.Get(npcId) is { } npc)
        {
            SetNpcRealm(npc.Realm);
            Write(npc.charName + Language.Get("HeadUpName_Monster", level));
            (monsterLevel, monsterType) = (level, (E_MonsterType)npc.IsBoss);
            m_IceCrystalScore.Live()?.Display(npcId);
        }
        UpdateMonsterNameColor(PlayerDatas.Instance.baseData.LV);
        PlayerDatas.Instance.playerDataRefreshEvent -= OnPlayerInfoRefresh;
        PlayerDatas.Instance.playerDataRefreshEvent += OnPlayerInfoRefresh;
    }

    void OnPlayerInfoRefresh(PlayerDataType type) { if (type == PlayerDataType.LV) UpdateMonsterNameColor(PlayerDatas.Instance.baseData.LV); }

    void UpdateMonsterNameColor(int playerLevel)
    {
        if (pattern == Pattern.Monster) m_PlayerName.Colour = MonsterNameColor.GetColor(monsterType, playerLevel, monsterLevel);
    }
}

/// <summary>What colour warns of a beast, by its kind and how far it is above the hero.</summary>
public static class MonsterNameColor
{
    static Dictionary<int, List<MonsterNameColorConfig>>? colours;

    public static Tint GetColor(HeadUpName.E_MonsterType monsterType, int heroLevel, int monsterLevel)
    {
        colours ??= MonsterNameColorConfig.GetValues().GroupBy(static row => row.MonsterType)
            .ToDictionary(static group => group.Key, static group => group.OrderBy(static row => row.LevelDelta).ToList());
        if (!colours.TryGetValue((int)monsterType, out var rows)) return Tint.White;
        var colour = (rows.Find(row => row.LevelDelta > monsterLevel - heroLevel) ?? rows[^1]).Color;
        return new(colour.X, colour.Y, colour.Z);
    }
}

/// <summary>Up to which distance in levels a colour holds, exclusive; the last one holds beyond.</summary>
public class MonsterNameColorConfig : TableRow<MonsterNameColorConfig>
{
    public int ID, MonsterType, LevelDelta;
    public Vector3 Color;
}
