namespace Vexal.UI;

/// <summary>Result of a dungeon in which the hero gets a treasure (magic weapon). A later visit to the gourd seller brings only items.</summary>
public class DungeonGetTreasureVictoryWin : DungeonVictoryWin
{
    Label m_Title, m_Note;

    protected override void Display()
    {
        RequireDungeonExit();
        m_ContainerPoivt.Active = true;
        bool hasTreasure = TreasureHallMapRules.HasWonTreasure;
        m_Title.Text = Language.Get(hasTreasure ? "Won_Treasure" : "Won_Adventure");
        m_Note.Text = Language.Get(hasTreasure ? "Won_TreasureNote" : GetRewardNote(Result));
        DrawGetExp(false);
        DrawPassTime();
        DrawItemRewards();
    }

    /// <summary>Text key of the line above the rewards of a visit. They are given once a day.</summary>
    internal static string GetRewardNote(DungeonResult result) => result.itemInfo is { Length: > 0 } ? "Won_AdventureNote" : "Won_AdventureAgain";
}
