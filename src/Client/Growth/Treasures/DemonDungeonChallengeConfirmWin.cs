namespace Vexal.UI;

/// <summary>
/// Warns the player that the hero is too weak for a demon treasure's boss. The player can fight anyway, or see ways to become stronger.
/// </summary>
public class DemonDungeonChallengeConfirmWin : Window
{
    PressButton? m_Go, m_Stronger;

    internal static int line;

    protected override void AddListeners()
    {
        m_Go.AddListener(() =>
        {
            CloseImmediately();
            StartFight();
        });
        m_Stronger.AddListener(() =>
        {
            CloseImmediately();
            RealmRecommandEquipGetWayWin.Show(GeneralDefine.defenseGetWays);
        });
    }

    internal static void StartFight() => DungeonModel.Instance.SingleChallenge(new Dungeon(MapIds.TreasureHall, line));
}
