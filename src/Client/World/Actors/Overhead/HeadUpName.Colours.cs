namespace Vexal.UI;

// Colours and signs of a name. They show what the actor is to the hero: friend, enemy, or a monster that is too strong.
public partial class HeadUpName
{
    const int BlueSide = 2;
    static readonly Tint grey = new(0.5f, 0.5f, 0.5f);

    Label? m_FairyTitle;
    ImageEx? m_FairyFlag, m_AncientKing, m_AncientEnemy;
    IceCrystalScoreBehaviour? m_IceCrystalScore;
    int monsterLevel;
    E_MonsterType monsterType;

    TextColType DefaultColour => pattern == Pattern.Hero ? TextColType.Green : TextColType.White;

    public void SetNameColor(TextColType type) => m_PlayerName.Colour = UIHelper.GetUIColor(type, false);
    public void SetRedName(bool isRed) => SetNameColor(isRed ? TextColType.Red : DefaultColour);
    public void SetYellowName(bool isYellow) => SetNameColor(isYellow ? TextColType.NavyYellow : DefaultColour);

    public void SetGrayName(bool isGray)
    {
        if (isGray) m_PlayerName.Colour = grey; else SetNameColor(DefaultColour);
    }

    /// <summary>Shows the actor's side in the guild war: a flag, and whether the actor is a friend or an enemy.</summary>
    /// <param name="faction">The actor's side. The hero's own name ignores it.</param>
    public void SetFairyLeague(bool on, int faction)
    {
        int heroSide = (int)PlayerDatas.Instance.baseData.faction, side = pattern == Pattern.Hero ? heroSide : faction;
        var colour = side == BlueSide ? TextColType.Blue : TextColType.Red;
        Show(m_FairyFlag, on);
        Show(m_FairyTitle, on);
        if (m_FairyTitle.IfAlive() is { } title) title.Text = Language.Get(on && side != heroSide ? "UnionMatch_Enemy" : "UnionMatch_Ourself");
        foreach (var line in (ReadOnlySpan<Label?>)[m_FairyTitle, m_AllianceName])
            if (line.IfAlive() is { } text) text.Colour = UIHelper.GetUIColor(on ? colour : TextColType.Blue, false);
        if (!on) return;
        m_FairyFlag.IfAlive()?.SetSprite(side == BlueSide ? "FlagBlue" : "FlagRed");
        SetNameColor(pattern == Pattern.Hero ? TextColType.Green : colour);
    }

    // Marks on the old battlefield: for the player with the highest score, and for the player on whom the hero wants revenge.
    public void SetAncientKing(bool isAncientKing) => ShowSign(m_AncientKing, isAncientKing, "IntegralKing");
    public void SetAncientEnemy(bool isAncientEnemy) => ShowSign(m_AncientEnemy, isAncientEnemy, "Enemy");

    void ShowSign(ImageEx? sign, bool on, string picture)
    {
        if (on) sign.IfAlive()?.SetSprite(picture);
        Show(sign, on);
    }

    /// <summary>Shows a monster's name and level. The colour warns of monsters that are too strong.</summary>
    public void SetMonsterInfo(int npcId, int level)
    {
        if (NPCConfig.Get(npcId) is { } npc)
        {
            SetNpcRealm(npc.Realm);
            SetNameText(npc.charName + Language.Get("HeadUpName_Monster", level));
            (monsterLevel, monsterType) = (level, (E_MonsterType)npc.IsBoss);
            m_IceCrystalScore.IfAlive()?.Display(npcId);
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

/// <summary>Colour of a monster's name, by its type and by how far its level is above the hero's.</summary>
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

/// <summary>Each row is valid for level differences below LevelDelta. The last row is also valid for all higher ones.</summary>
public class MonsterNameColorConfig : TableRow<MonsterNameColorConfig>
{
    public int ID, MonsterType, LevelDelta;
    public Vector3 Color;
}
