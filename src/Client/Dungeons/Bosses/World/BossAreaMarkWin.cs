namespace Vexal.UI;

/// <summary>Here somebody great lives. Where it takes more than one, it says so.</summary>
public class BossAreaMarkWin : Window
{
    static readonly int[] forTeams = [MapIds.DemonGround, 21070, 21100, 21110, 21310, MapIds.ElderGods];

    UIAlphaTween m_AlphaTween;
    Label m_Team;

    protected override void OnAfterOpen() => m_Team.SetActive(forTeams.Contains(PlayerDatas.Instance.baseData.MapID));

    protected override void OnActived()
    {
        base.OnActived();
        m_AlphaTween.Live()?.SetStartState();
        m_AlphaTween.Live()?.Play(CloseClick);
    }
}
