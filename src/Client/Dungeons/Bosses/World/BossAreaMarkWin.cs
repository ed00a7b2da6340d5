namespace Vexal.UI;

/// <summary>The message that is shown when the hero targets a boss. On maps that need a team it also says so.</summary>
public class BossAreaMarkWin : Window
{
    static readonly int[] teamMaps = [MapIds.DemonGround, 21070, 21100, 21110, 21310, MapIds.ElderGods];

    UIAlphaTween m_AlphaTween;
    Label m_Team;

    protected override void OnAfterOpen() => m_Team.SetActive(teamMaps.Contains(PlayerDatas.Instance.baseData.MapID));

    protected override void OnActived()
    {
        base.OnActived();
        m_AlphaTween.IfAlive()?.SetStartState();
        m_AlphaTween.IfAlive()?.Play(CloseClick);
    }
}
