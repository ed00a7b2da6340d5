namespace Vexal.UI;

/// <summary>Shows warnings of boss skills during a fight. It closes itself when there are no more.</summary>
public class BossNotifyWin : Window
{
    const int Banner = 1, Portrait = 2;
    /// <summary>Distance to the side of the screen while a window is open.</summary>
    const float MarginOverWindow = 8;

    UIRect m_ContainerType1, m_ContainerType2, m_ContainerType3;
    ScaleTween m_ScaleTween1;
    PositionTween m_PositionTween2;
    RichText m_NotifyContent1, m_NotifyContent3;
    Picture m_NotifyBottom1, m_ArtNotify, m_BossWord, m_BossIcon;
    float timer, totalTime;
    bool coolDown;
    int cacheSkillId;
    /// <summary>Positions from the layout, for fights without an open window.</summary>
    Vector2 warningPosition, permanentWarningPosition;

    static BossNotify Notices => BossNotify.Instance;
    bool IsWarningShown => m_ContainerType1.IfAlive()?.Owner.Active == true || m_ContainerType2.IfAlive()?.Owner.Active == true;

    protected override void AddListeners()
    {
        (warningPosition, permanentWarningPosition) = (m_ContainerType1.Anchored, m_ContainerType3.Anchored);
        ListenWhileOpen(typeof(BossNotify), nameof(BossNotify.releaseNotifyEvent), ReleaseNotifyEvent);
        ListenWhileOpen(typeof(BossNotify), nameof(BossNotify.OnNotifyEvent), OnNotifyEvent);
    }

    protected override void OnPreOpen()
    {
        cacheSkillId = 0;
        foreach (var container in (UIRect?[])[m_ContainerType1, m_ContainerType2, m_ContainerType3]) container.SetActive(false);
        m_ScaleTween1.IfAlive()?.SetStartState();
        m_PositionTween2.IfAlive()?.SetStartState();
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
        if (m_NotifyContent3.IfAlive() is { } text) text.Text = row.Content;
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
        if (m_ContainerType3.IfAlive()?.Owner.Active != true) CloseImmediately();
    }

    void ShowBanner(bossSkillTipsConfig row)
    {
        bool hasText = string.IsNullOrEmpty(row.art);
        m_ContainerType1.SetActive(true);
        m_NotifyBottom1.SetActive(hasText);
        m_ArtNotify.SetActive(!hasText);
        if (hasText && m_NotifyContent1.IfAlive() is { } text) text.Text = row.Content;
        else m_ArtNotify.SetSprite(row.art);
        PlayTween(m_ScaleTween1);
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
        PlayTween(m_PositionTween2);
    }

    void PlayTween(Tween? tween)
    {
        if (tween.IfAlive() is not { } live) { coolDown = true; return; }
        live.SetStartState();
        live.Play(() => coolDown = true);
    }

    /// <summary>
    /// While a window covers the game world, the warnings move above its title, to both sides of the messages of <see cref="MessageWin"/>.
    /// </summary>
    void UpdatePositions()
    {
        bool isCovered = MessageWin.IsCovered;
        SetPosition(m_ContainerType1, isCovered ? GetPositionAboveTitle(m_ContainerType1, -1) : warningPosition);
        SetPosition(m_ContainerType2, isCovered ? GetPositionAboveTitle(m_ContainerType2, -1) : warningPosition);
        SetPosition(m_ContainerType3, isCovered ? GetPositionAboveTitle(m_ContainerType3, 1) : permanentWarningPosition);

        void SetPosition(UIRect box, Vector2 position) => (box.At.Scale, box.Anchored) = (new(isCovered ? MessageWin.ScaleOverWindow : 1), position);
    }

    /// <param name="side">-1 for the left side of the screen, 1 for the right one.</param>
    Vector2 GetPositionAboveTitle(UIRect box, int side) =>
        new(side * ((rectTransform.Width - box.Width * MessageWin.ScaleOverWindow) / 2 - MarginOverWindow), 0);

    protected override void LateUpdate()
    {
        base.LateUpdate();
        UpdatePositions();
        if (!coolDown || (timer += Clocks.Step) <= totalTime) return;
        m_ContainerType1.SetActive(false);
        m_ContainerType2.SetActive(false);
        Notices.SetNotifyComplete(cacheSkillId);
        cacheSkillId = 0;
        Display();
    }
}
