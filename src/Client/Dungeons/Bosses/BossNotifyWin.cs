namespace Vexal.UI;

/// <summary>Shows warnings of boss skills during a fight. It closes itself when there are no more.</summary>
public class BossNotifyWin : Window
{
    const int Banner = 1, Portrait = 2;

    Box m_ContainerType1, m_ContainerType2, m_ContainerType3;
    ScaleTween m_ScaleTween1;
    PositionTween m_PositionTween2;
    RichText m_NotifyContent1, m_NotifyContent3;
    Picture m_NotifyBottom1, m_ArtNotify, m_BossWord, m_BossIcon;
    float timer, totalTime;
    bool coolDown;
    int cacheSkillId;

    static BossNotify Notices => BossNotify.Instance;
    bool IsWarningShown => m_ContainerType1.Live()?.Owner.Active == true || m_ContainerType2.Live()?.Owner.Active == true;

    protected override void AddListeners()
    {
        ListenWhileOpen(typeof(BossNotify), nameof(BossNotify.releaseNotifyEvent), ReleaseNotifyEvent);
        ListenWhileOpen(typeof(BossNotify), nameof(BossNotify.OnNotifyEvent), OnNotifyEvent);
    }

    protected override void OnPreOpen()
    {
        cacheSkillId = 0;
        foreach (var container in (Box?[])[m_ContainerType1, m_ContainerType2, m_ContainerType3]) container.SetActive(false);
        m_ScaleTween1.Live()?.SetStartState();
        m_PositionTween2.Live()?.SetStartState();
    }

    protected override void OnAfterOpen()
    {
        DisplayConstNotify();
        if (!IsWarningShown) Display();
    }

    protected override void OnAfterClose() => Notices.constDisplaySkill = 0;

    void DisplayConstNotify()
    {
        if (bossSkillTipsConfig.Get(Notices.constDisplaySkill) is not { } row) return;
        m_ContainerType3.SetActive(true);
        if (m_NotifyContent3.Live() is { } text) text.Text = row.Content;
    }

    void OnNotifyEvent()
    {
        DisplayConstNotify();
        if (!IsWarningShown && windowState == WindowState.Opened) Display();
    }

    void ReleaseNotifyEvent(int skillId)
    {
        if (skillId != Notices.constDisplaySkill) return;
        m_ContainerType3.SetActive(false);
        if (!IsWarningShown) CloseImmediately();
    }

    /// <summary>Shows the next warning of the queue. Rows with an unknown mode are skipped.</summary>
    void Display()
    {
        (coolDown, timer) = (false, 0);
        while (Notices.Request() is not 0 and var next)
        {
            if (bossSkillTipsConfig.Get(next) is not { mode: Banner or Portrait } row) continue;
            (totalTime, cacheSkillId) = (row.time / 1000f, row.SkillID);
            if (row.mode == Banner) ShowBanner(row); else ShowPortrait(row);
            return;
        }
        if (m_ContainerType3.Live()?.Owner.Active != true) CloseImmediately();
    }

    void ShowBanner(bossSkillTipsConfig row)
    {
        bool hasText = string.IsNullOrEmpty(row.art);
        m_ContainerType1.SetActive(true);
        m_NotifyBottom1.SetActive(hasText);
        m_ArtNotify.SetActive(!hasText);
        if (hasText && m_NotifyContent1.Live() is { } text) text.Text = row.Content;
        else m_ArtNotify.SetSprite(row.art);
        Enter(m_ScaleTween1);
    }

    void ShowPortrait(bossSkillTipsConfig row)
    {
        Notices.SetNofityStart(row.SkillID);
        m_ContainerType2.SetActive(true);
        if (row.bossIcon is [var icon, var word, ..])
        {
            m_BossIcon.SetSprite(icon);
            m_BossWord.SetSprite(word);
        }
        else DebugEx.LogFormat("错误的Boss信息提示配置{0}", row.SkillID);
        Enter(m_PositionTween2);
    }

    void Enter(Tween? tween)
    {
        if (tween.Live() is not { } live) { coolDown = true; return; }
        live.SetStartState();
        live.Play(() => coolDown = true);
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (!coolDown || (timer += Clocks.Step) <= totalTime) return;
        m_ContainerType1.SetActive(false);
        m_ContainerType2.SetActive(false);
        Notices.SetNotifyComplete(cacheSkillId);
        cacheSkillId = 0;
        Display();
    }
}
