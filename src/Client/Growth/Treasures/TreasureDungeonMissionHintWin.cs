namespace Vexal.UI;

/// <summary>Inside the hall of treasures: who lives here, and which one it is.</summary>
public class TreasureDungeonMissionHintWin : Window
{
    Label? m_Boss, m_Level;

    protected override void OnActived()
    {
        base.OnActived();
        var dungeons = ModelCenter.Instance.GetModel<TreasureModel>();
        if (!dungeons.TryGetTreasureDungeon(MapIds.TreasureHall, PlayerDatas.Instance.baseData.dungeonLineId, out var dungeon)) { m_Level.Write(""); return; }
        int level = Math.Min(dungeon.currentLevel + 1, dungeon.maxLevel);
        m_Boss.Write(TreasureDungeonConfig.Get(dungeon.Get(level).key)?.bossName ?? "");
        m_Level.Write(Language.Get("Treasure_LodgerOf", level, dungeon.maxLevel));
    }
}
