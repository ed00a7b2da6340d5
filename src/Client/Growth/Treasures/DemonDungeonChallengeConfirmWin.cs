namespace Vexal.UI;

/// <summary>The hero is not strong enough by any measure: he may go all the same, or dress better first.</summary>
public class DemonDungeonChallengeConfirmWin : Window
{
    PressButton? m_Go, m_Stronger;

    internal static int line;

    protected override void AddListeners()
    {
        m_Go.AddListener(() =>
        {
            CloseImmediately();
            Go();
        });
        m_Stronger.AddListener(() =>
        {
            CloseImmediately();
            RealmRecommandEquipGetWayWin.Show(ConfigParse.GetMultipleStr<int>(FuncConfigConfig.Get("DemonDefenseGetWays")?.Numerical1) ?? []);
        });
    }

    internal static void Go() => DungeonModel.Instance.SingleChallenge(new Dungeon(MapIds.TreasureHall, line));
}
