namespace Vexal.UI;

/// <summary>Shows the current boss and its number inside the treasure hall dungeon.</summary>
public class TreasureDungeonMissionHintWin : Window
{
    /// <summary>Kind of boss skill warning that is shown at the same place. This panel is hidden meanwhile.</summary>
    const int PortraitWarning = 2;

    Label m_Boss, m_Level;
    UIRect m_Panel;

    protected override void AddListeners()
    {
        ListenWhileOpen(typeof(BossNotify), nameof(BossNotify.OnNotifyStateEvent),
            (Action<int, bool>)((skill, begins) => { if (bossSkillTipsConfig.Get(skill) is { mode: PortraitWarning }) m_Panel.SetActive(!begins); }));
        ListenWhileOpen(BossShowModel.Instance, nameof(BossShowModel.bossShowCompletedEvent), () => m_Panel.SetActive(true));
        // The next boss comes while the hero and this window stay.
        ListenWhileOpen(TreasureModel.Instance, nameof(TreasureModel.demonTreasureDungeonUpdate), (int _) => DrawBoss());
    }

    /// <summary>The panel stays hidden while the boss's entrance is shown.</summary>
    protected override void OnPreOpen() => m_Panel.SetActive(!BossShowModel.BossShowing);

    protected override void OnActived()
    {
        base.OnActived();
        DrawBoss();
    }

    void DrawBoss()
    {
        var dungeons = TreasureModel.Instance;
        if (!dungeons.TryGetTreasureDungeon(MapIds.TreasureHall, PlayerDatas.Instance.baseData.dungeonLineId, out var dungeon)) { m_Level.Write(""); return; }
        int level = Math.Min(dungeon.currentLevel + 1, dungeon.maxLevel);
        m_Boss.Write(Language.Get("Treasure_HallBoss", TreasureDungeonConfig.Get(dungeon.Get(level).key)?.bossName));
        m_Level.Write(Language.Get("Treasure_LodgerOf", level, dungeon.maxLevel));
    }
}
