namespace Vexal.UI;

/// <summary>
/// The button that turns auto-fight on and off. It is lit while auto-fight is on, and a small window shows the experience gained. While the hero
/// only defends himself, it isn't lit, and a press lets him fight on afterwards.
/// </summary>
public partial class AutoFight : Component
{
    const float SearchRadius = 50;

    TreeObject m_FightingLight;

    static GA_Hero? Hero => PlayerDatas.Instance.hero;
    static bool IsOn => HeroControl.IsAutoFighting(Hero);

    protected override void OnCreated() => Get<PressButton>()!.AddListener(Switch);

    static void Switch()
    {
        if (Hero is not { ActorInfo.serverDie: false } hero) return;
        if (IsOn)
        {
            hero.Behaviour.StopHandupAI(true);
            HeroControl.Instance.OnFightRefused();
            SysNotifyMgr.Instance.ShowTip("AutoFight_Off");
            return;
        }
        hero.Behaviour.StartHandupAI();
        HeroControl.Instance.OnFightOrdered();
        if (!IsOn) return;
        SysNotifyMgr.Instance.ShowTip(HasEnemy(hero) ? "AutoFight_On" : "AutoFight_Nobody");
    }

    static bool HasEnemy(GA_Hero hero) => hero.SelectTarget is GActorFight chosen && chosen != hero.BossNearby
        || (hero.IsDungeon() ? GAMgr.Instance.FindAtkTarget(hero.Pos, SearchRadius, 360, -1)
            : GAMgr.Instance.FindCommonTarget(hero.Pos, SearchRadius, int.MaxValue)) is not null;

    protected override void OnStep()
    {
        bool isFighting = IsOn;
        m_FightingLight.Active = isFighting;
        if (isFighting == WindowCenter.Instance.IsOpen<ExperienceOpenWin>()) return;
        if (isFighting) WindowCenter.Instance.Open<ExperienceOpenWin>();
        else WindowCenter.Instance.Close<ExperienceOpenWin>();
    }
}
