using Vexal.UI;

/// <summary>Details of the selected boss and its drops. While the player scrolls through a list, the details follow after a short delay.</summary>
public class BossIntroduceBehaviour : Component
{
    const float confirmDelay = 0.3f;

    public FindPreciousType m_FindPreciousType;
    ModelView m_BossPortrait;
    Picture m_Picture;
    Label? m_BossName, m_BossLevel, m_Words, m_FightPower;
    FindPreciousItemBehaviour?[] m_Rewards = [];
    BossAbilityBehaviour m_BossAbility;
    NewDropItemTrigger m_NewDrop;
    int bossId, tempBossId;
    float confirmTimer;

    public void Display(int bossId, bool immediately)
    {
        (tempBossId, confirmTimer) = (bossId, 0);
        if (immediately) ShowBoss();
    }

    public void Dispose() => UI3DModelExhibition.Instance.StopShow();

    protected override void OnLateStep()
    {
        if (tempBossId != bossId && (confirmTimer += Clocks.Step) > confirmDelay) ShowBoss();
    }

    void ShowBoss()
    {
        bossId = tempBossId;
        if (NPCConfig.Get(bossId) is not { } row) return;
        m_BossName.Write(row.charName);
        m_BossLevel.Write(Language.Get("Z1024", row.NPCLV));
        m_Words.Write(LanguageConfig.Has("Beast_" + bossId) ? Language.Get("Beast_" + bossId) : "");
        if (m_Picture.IfAlive() is { } picture)
            picture.Sprite = Sprites.Find(m_FindPreciousType == FindPreciousType.DemonJar ? "place-jar" : GetBackground(bossId));
        if (m_BossPortrait.IfAlive() is { } stage) UI3DModelExhibition.Instance.ShowNPC(bossId, row.UIModelRotation, stage);
        bool isStrongEnough = PlayerDatas.Instance.baseData.FightPoint >= (ulong)row.ThunderDef;
        // Bosses of the open world have no recommended power, so the line is hidden.
        if (m_FightPower.IfAlive() is { } power) power.At.Parent!.Owner.Active = row.ThunderDef > 0;
        m_FightPower.Write($"{row.ThunderDef}", UIHelper.GetUIColor(isStrongEnough ? TextColType.Green : TextColType.Red, true));
        m_BossAbility.IfAlive()?.Display(bossId);
        ShowRewards();
    }

    /// <summary>Guaranteed drops come first and are marked. An item that only this boss drops has a button of its own.</summary>
    void ShowRewards()
    {
        var (guaranteed, rare, newDropId) = GetRewards();
        int[] all = [.. guaranteed, .. rare];
        for (int i = 0; i < m_Rewards.Length; i++)
        {
            m_Rewards[i].SetActive(i < all.Length);
            if (i < all.Length) m_Rewards[i].IfAlive()?.Display(all[i], 1, isGuaranteed: i < guaranteed.Count);
        }
        m_NewDrop.SetActive(newDropId > 0);
        if (newDropId > 0) m_NewDrop.IfAlive()?.Display(newDropId);
    }

    /// <summary>Background picture of the map where the boss lives. Bosses inside dungeons share one picture.</summary>
    internal static string GetBackground(int boss) => (MonsterRefreshPointConfig.Get(boss)?.MapId ?? 0) switch
    {
        MapIds.BossHome => "place-inn", MapIds.ElderGods => "place-nap", MapIds.CrossServerBoss => "place-rivers",
        MapIds.Village => "place-hollow", MapIds.BambooPass => "place-gate", MapIds.LanternMarsh => "place-marsh", MapIds.RedTerraces => "place-kiln",
        MapIds.SaltRoad => "place-ship", MapIds.WhiteEar => "place-ear", _ => "place-stairs",
    };

    /// <summary>Guaranteed drops, rare drops for the hero's job, and the group of new items (0 for none).</summary>
    (IReadOnlyList<int> Sure, IReadOnlyList<int> Rare, int New) GetRewards() => m_FindPreciousType switch
    {
        FindPreciousType.WorldBoss when WorldBossConfig.Get(bossId) is { } row => ([], GetItemsForJob(row.RareItemID), row.NewItemId),
        FindPreciousType.BossHome when BossHomeConfig.Get(bossId) is { } row => ([], GetItemsForJob(row.RareItemID), row.NewItemId),
        FindPreciousType.PersonalBoss when PersonalBossConfig.Get(bossId) is { } row =>
            (row.MustItemID ?? [], GetItemsForJob(row.RareItemID), row.NewItemId),
        FindPreciousType.ElderGodArea when ElderGodAreaConfig.Get(bossId) is { } row => ([], row.RareItemID ?? [], row.NewItemId),
        FindPreciousType.DemonJar when DemonJarConfig.Get(bossId) is { } row => (row.MustItemID ?? [], GetItemsForJob(row.RareItemID), row.NewItemId),
        FindPreciousType.CrossServerBoss when CrossServerBossConfig.Get(bossId) is { } row => ([], GetItemsForJob(row.RareItemID), row.NewItemId),
        _ => ([], [], 0),
    };

    internal static List<int> GetItemsForJob(string? cell) =>
        RecordReading.TryParse(cell ?? "")?[$"{PlayerDatas.Instance.baseData.Job}"]?.Select(static one => Numbers.ReadOr<int>($"{one}"))
            .ToList() ?? [];
}

/// <summary>One item that a boss can drop.</summary>
public class FindPreciousItemBehaviour : Component
{
    CommonItemBaisc m_Cell;
    TreeObject m_Sure;
    int itemId;

    public void Display(int itemId, int count, bool isGuaranteed = false)
    {
        this.itemId = itemId;
        if (m_Sure.IfAlive() is { } mark) mark.Active = isGuaranteed;
        if (m_Cell.IfAlive() is not { } cell) return;
        cell.Init(new ItemCellModel(itemId, count: (ulong)count));
        cell.button.SetListener(() => ItemTipUtility.Show(this.itemId));
    }
}

/// <summary>Health, attack and other attributes of a boss.</summary>
public class BossAbilityBehaviour : Component
{
    /// <summary>The column MaxHPEx counts health in hundred millions.</summary>
    const double HundredMillion = 1e8;

    Label m_Hp, m_Attack, m_Defense, m_Hit, m_Dodge;

    public void Display(int npcId)
    {
        if (NPCConfig.Get(npcId) is not { } row) return;
        m_Hp.Text = UIHelper.ReplaceLargeNum(row.MaxHPEx < 1 ? row.DHP : row.MaxHPEx * HundredMillion);
        m_Attack.Text = UIHelper.ReplaceLargeNum(row.MaxAtk);
        m_Defense.Text = UIHelper.ReplaceLargeNum(row.Def);
        m_Hit.Text = UIHelper.ReplaceLargeNum(row.Hit);
        m_Dodge.Text = UIHelper.ReplaceLargeNum(row.MissRate);
    }
}
