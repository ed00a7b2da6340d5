namespace Vexal.UI;

/// <summary>Who the hero is and how he is: portrait, name, level, health, strength, and how far it is to the next level.</summary>
public partial class HeadPortraitTip : Component, IMainInterfacePart
{
    Picture m_Head;
    Label m_Name, m_Level, m_HealthText, m_Power;
    SmoothSlider m_Health, m_Experience;
    int level;

    static PlayerDatas Hero => PlayerDatas.Instance;

    void IMainInterfacePart.Init()
    {
        Hero.playerDataRefreshEvent += Refresh;
        Hero.playerDataUpdateEvent += Show;
        Show();
        m_Health.ResetValue(HealthShare);
        m_Experience.ResetValue(ExperienceShare);
    }

    void IMainInterfacePart.UnInit()
    {
        Hero.playerDataRefreshEvent -= Refresh;
        Hero.playerDataUpdateEvent -= Show;
    }

    void Refresh(PlayerDataType type)
    {
        if (type == PlayerDataType.LV && Hero.baseData.LV > level) SysNotifyMgr.Instance.ShowTip("LevelUp", Hero.baseData.LV);
        Show();
    }

    void Show()
    {
        var hero = Hero.baseData;
        level = hero.LV;
        m_Head.SetSprite(GeneralDefine.GetJobHeadPortrait(hero.Job, 0));
        (m_Name.Text, m_Level.Text) = (hero.PlayerName, Language.Get("Z1024", hero.LV));
        m_HealthText.Text = $"{hero.HP} / {Math.Max((int)hero.HP, Hero.extersion.MaxHP)}";
        m_Power.Text = $"{hero.FightPoint}";
        (m_Health.value, m_Experience.value) = (HealthShare, ExperienceShare);
    }

    static float HealthShare => Hero.extersion.MaxHP > 0 ? Math.Clamp((float)Hero.baseData.HP / Hero.extersion.MaxHP, 0, 1) : 1;

    static float ExperienceShare => PlayerLVConfig.GetExpByPlayerLv(Hero.baseData.LV) is > 0 and var whole
        ? Math.Clamp((float)((Hero.baseData.ExpPoint * 1e8 + Hero.baseData.TotalExp) / whole), 0, 1) : 0;
}
