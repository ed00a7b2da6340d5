namespace Vexal.UI;

/// <summary>
/// The button that turns Auto on and off. It is lit while Auto is on: the hero follows quests and fights by himself. After something that the player has
/// done, he first pauses. A shade on the button then shrinks, as on a skill, and when it is gone, he goes on. While he fights, a small window shows the
/// experience gained.
/// </summary>
public partial class AutoFight : Component
{
    TreeObject m_FightingLight;
    Picture m_Pause;

    static GA_Hero? Hero => PlayerDatas.Instance.hero;

    protected override void OnCreated() => Get<PressButton>()!.AddListener(Switch);

    static void Switch()
    {
        if (Hero is not { ActorInfo.serverDie: false } hero) return;
        var control = HeroControl.Instance;
        control.IsAutoOn = !control.IsAutoOn;
        if (control.IsAutoOn) control.OnAutoTurnedOn(hero); else control.OnAutoTurnedOff(hero);
        SysNotifyMgr.Instance.ShowTip(control.IsAutoOn ? "AutoFight_On" : "AutoFight_Off");
    }

    protected override void OnStep()
    {
        m_FightingLight.Active = HeroControl.Instance.IsAutoOn;
        m_Pause.Fill = HeroControl.Instance.PauseLeft;
        bool isFighting = HeroControl.IsAutoFighting(Hero);
        if (isFighting == WindowCenter.Instance.IsOpen<ExperienceOpenWin>()) return;
        if (isFighting) WindowCenter.Instance.Open<ExperienceOpenWin>();
        else WindowCenter.Instance.Close<ExperienceOpenWin>();
    }
}
