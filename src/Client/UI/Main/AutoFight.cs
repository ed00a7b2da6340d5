namespace Vexal.UI;

/// <summary>
/// The button that turns auto-fight on and off. It is lit while the hero fights by himself, and a small window shows the experience gained. While he
/// only defends himself, it isn't lit, and a press lets him fight on afterwards.
/// </summary>
public partial class AutoFight : Component
{
    const float SearchRadius = 50;

    TreeObject m_FightingLight;

    static GA_Hero? Hero => PlayerDatas.Instance.hero;

    protected override void OnCreated() => Get<PressButton>()!.AddListener(Switch);

    static void Switch()
    {
        if (Hero is not { ActorInfo.serverDie: false } hero) return;
        var control = HeroControl.Instance;
        control.IsAutoOn = !HeroControl.IsAutoFighting(hero);
        if (!control.IsAutoOn)
        {
            hero.Behaviour.StopHandupAI(true);
            SysNotifyMgr.Instance.ShowTip("AutoFight_Off");
            return;
        }
        // A quest has led the hero to these monsters, so he fights them and not others nearby.
        int prey = control.PreyLeftToPlayer;
        hero.Behaviour.StartHandupAI(prey);
        if (!HeroControl.IsAutoFighting(hero)) return;
        bool hasEnemy = HasEnemy(hero);
        if (prey > 0) control.OnHuntStarted(prey); else control.OnFightOrdered(hasEnemy);
        SysNotifyMgr.Instance.ShowTip(hasEnemy ? "AutoFight_On" : "AutoFight_Nobody");
    }

    static bool HasEnemy(GA_Hero hero) => hero.SelectTarget is GActorFight chosen && chosen != hero.BossNearby
        || (hero.IsDungeon() ? GAMgr.Instance.FindAtkTarget(hero.Pos, SearchRadius, 360, -1)
            : GAMgr.Instance.FindCommonTarget(hero.Pos, SearchRadius, int.MaxValue)) is not null;

    protected override void OnStep()
    {
        bool isFighting = m_FightingLight.Active = HeroControl.IsAutoFighting(Hero);
        if (isFighting == WindowCenter.Instance.IsOpen<ExperienceOpenWin>()) return;
        if (isFighting) WindowCenter.Instance.Open<ExperienceOpenWin>();
        else WindowCenter.Instance.Close<ExperienceOpenWin>();
    }
}
