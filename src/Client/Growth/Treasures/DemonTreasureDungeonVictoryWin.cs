namespace Vexal.UI;

/// <summary>Victory over a boss of a demon treasure: the attributes gained, and the next boss.</summary>
public class DemonTreasureDungeonVictoryWin : DungeonEndWin
{
    Label m_Boss, m_Next, m_GoOnText;
    PropertyBehaviour?[] m_Properties = [];
    PressButton m_GoOn;

    protected override int EndedMap => MapIds.TreasureHall;

    protected override void AddListeners()
    {
        base.AddListeners();
        m_GoOn.AddListener(() =>
        {
            CloseImmediately();
            TreasureModel.Instance.DemonDungeonChallengeNext(Result.lineID);
        });
    }

    protected override void Display()
    {
        m_ContainerPoivt.Active = true;
        if (!TreasureModel.Instance.TryGetTreasureDungeon(MapIds.TreasureHall, Result.lineID, out var dungeon)) return;
        var (defeated, next) = (dungeon.Get(Result.wheel), dungeon.Get(Result.wheel + 1));
        m_Boss.Write(Language.Get("Treasure_HasLeft", TreasureDungeonConfig.Get(defeated.key)?.bossName ?? ""));
        m_Next.Write(Language.Get("Treasure_NextLodger", TreasureDungeonConfig.Get(next.key)?.bossName ?? "", next.fightPower));
        for (int i = 0; i < m_Properties.Length; i++)
        {
            m_Properties[i].SetActive(i < defeated.propertyDict?.Count);
            if (i < defeated.propertyDict?.Count)
                m_Properties[i].IfAlive()?.DisplayUpper(defeated.propertyDict.ElementAt(i).Key, defeated.propertyDict.ElementAt(i).Value);
        }
    }

    /// <summary>The seconds are beside what happens when they are over.</summary>
    protected override void DrawExitTimer(int seconds)
    {
        bool goesOn = TreasureHallMapRules.GoesOn;
        m_GoOnText.Text = goesOn ? Language.Get("Treasure_GoOnIn", seconds) : Language.Get("Treasure_GoOn");
        if (goesOn) m_ExitTimer!.Text = Language.Get("DemonDungeonExit"); else base.DrawExitTimer(seconds);
    }
}
