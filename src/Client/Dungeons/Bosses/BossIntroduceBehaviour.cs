using Vexal.UI;

/// <summary>
/// Who the chosen beast is, and what it leaves. A window tells it whom to show; while the player runs through a list it waits a moment.
/// </summary>
public class BossIntroduceBehaviour : Component
{
    const float confirmDelay = 0.3f;

    public FindPreciousType m_FindPreciousType;
    ModelView? m_BossPortrait;
    Picture? m_Picture;
    Label? m_BossName, m_BossLevel, m_Words, m_FightPower;
    FindPreciousItemBehaviour?[] m_Rewards = [];
    int bossId, tempBossId;
    float confirmTimer;

    public void Display(int bossId, bool immediately)
    {
        (tempBossId, confirmTimer) = (bossId, 0);
        if (immediately) Draw();
    }

    public void Dispose() => UI3DModelExhibition.Instance.StopShow();

    protected override void OnLateStep()
    {
        if (tempBossId != bossId && (confirmTimer += Clocks.Step) > confirmDelay) Draw();
    }

    void Draw()
    {
        bossId = tempBossId;
        if (NPCConfig.Get(bossId) is not { } row) return;
        m_BossName.Write(row.charName);
        m_BossLevel.Write(Language.Get("Z1024", row.NPCLV));
        m_Words.Write(LanguageConfig.Has("Beast_" + bossId) ? Language.Get("Beast_" + bossId) : "");
        if (m_Picture.Live() is { } picture) picture.Sprite = Sprites.Find(m_FindPreciousType == FindPreciousType.DemonJar ? "place-jar" : PictureOf(bossId));
        if (m_BossPortrait.Live() is { } stage) UI3DModelExhibition.Instance.ShowNPC(bossId, row.UIModelRotation, stage);
        bool strong = PlayerDatas.Instance.baseData.FightPoint >= (ulong)row.ThunderDef;
        // Those of the open world are made for whoever comes by.
        if (m_FightPower.Live() is { } power) power.At.Parent!.Owner.Active = row.ThunderDef > 0;
        m_FightPower.Write($"{row.ThunderDef}", UIHelper.GetUIColor(strong ? TextColType.Green : TextColType.Red, true));
        var rewards = Rewards();
        for (int i = 0; i < m_Rewards.Length; i++)
        {
            m_Rewards[i].SetActive(i < rewards.Count);
            if (i < rewards.Count) m_Rewards[i].Live()?.Display(rewards[i], 1);
        }
    }

    /// <summary>The country in which it lives; indoors the stairs.</summary>
    internal static string PictureOf(int boss) => (MonsterRefreshPointConfig.Get(boss)?.MapId ?? 0) switch
    {
        MapIds.BossHome => "place-inn", MapIds.ElderGods => "place-nap", MapIds.CrossServerBoss => "place-rivers",
        MapIds.Village => "place-hollow", MapIds.BambooPass => "place-gate", MapIds.LanternMarsh => "place-marsh", MapIds.RedTerraces => "place-kiln",
        MapIds.SaltRoad => "place-ship", MapIds.WhiteEar => "place-ear", _ => "place-stairs",
    };

    /// <summary>First what is sure, then what is rare; of things made for a job those of the hero.</summary>
    List<int> Rewards() => m_FindPreciousType switch
    {
        FindPreciousType.WorldBoss => ByJob(WorldBossConfig.Get(bossId)?.RareItemID),
        FindPreciousType.BossHome => ByJob(BossHomeConfig.Get(bossId)?.RareItemID),
        FindPreciousType.PersonalBoss => [.. PersonalBossConfig.Get(bossId)?.MustItemID ?? [], .. ByJob(PersonalBossConfig.Get(bossId)?.RareItemID)],
        FindPreciousType.ElderGodArea => [.. ElderGodAreaConfig.Get(bossId)?.RareItemID ?? []],
        FindPreciousType.DemonJar => [.. DemonJarConfig.Get(bossId)?.MustItemID ?? [], .. ByJob(DemonJarConfig.Get(bossId)?.RareItemID)],
        FindPreciousType.CrossServerBoss => ByJob(CrossServerBossConfig.Get(bossId)?.RareItemID),
        _ => [],
    };

    internal static List<int> ByJob(string? cell) =>
        RecordReading.TryParse(cell ?? "")?[$"{PlayerDatas.Instance.baseData.Job}"]?.Select(static one => Numbers.ReadOr<int>($"{one}")).ToList() ?? [];
}

/// <summary>One thing that a beast may leave.</summary>
public class FindPreciousItemBehaviour : Component
{
    CommonItemBaisc? m_Cell;
    int itemId;

    public void Display(int itemId, int count)
    {
        this.itemId = itemId;
        if (m_Cell.Live() is not { } cell) return;
        cell.Init(new ItemCellModel(itemId, count: (ulong)count));
        cell.button.SetListener(() => ItemTipUtility.Show(this.itemId));
    }
}
