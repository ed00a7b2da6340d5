namespace Vexal.UI;

/// <summary>Illustrated guide to the guild war. Each page fades in over the last one.</summary>
public class BattleGroundGuideWin : Window
{
    FlipScroll flipScroll;
    PressButton m_LeftBtn, m_RightBtn;
    ImageEx m_NowImg, m_LastImg;
    Label m_NowTipTxt, m_LastTipTxt;
    UIAlphaTween m_NowAlphaTween, m_LastAlphaTween;
    /// <summary>True if m_LastImg shows the next page, false if m_NowImg does.</summary>
    bool isOnSingle;

    static string[] Pages => KingFairyModel.Rules.GuideImgKeys;

    protected override void AddListeners()
    {
        m_LeftBtn.AddListener(flipScroll.FlipLeft);
        m_RightBtn.AddListener(flipScroll.FlipRight);
        flipScroll.OnRefreshData += OnRefreshData;
    }

    protected override void OnPreOpen()
    {
        m_NowAlphaTween.SetStartState();
        m_LastAlphaTween.SetStartState();
        (m_NowTipTxt.Text, m_LastTipTxt.Text) = ("", "");
        (isOnSingle, flipScroll.pageCnt) = (false, Pages.Length);
    }

    void OnRefreshData(int page, UIRect place)
    {
        foreach (var tween in (UIAlphaTween[])[m_NowAlphaTween, m_LastAlphaTween]) tween.Play(isOnSingle);
        (isOnSingle ? m_LastImg : m_NowImg).SetSprite(Pages[page]);
        (isOnSingle ? m_LastTipTxt : m_NowTipTxt).Text = Language.Get($"League_Guide{page + 1}");
        isOnSingle = !isOnSingle;
    }
}
