namespace Vexal.UI;

/// <summary>
/// The player's switch for auto-fight. It is lit while auto-fight is on, also if there is nobody to fight. While the hero fights by himself, a small
/// window shows the experience gained.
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
        control.IsFightSwitchedOn = !control.IsFightSwitchedOn;
        if (!control.IsFightSwitchedOn)
        {
            hero.Behaviour.StopHandupAI(true);
            SysNotifyMgr.Instance.ShowTip("AutoFight_Off");
            return;
        }
        if (control.PreyLeftToPlayer is > 0 and var prey)
        {
            // A quest has led the hero to these monsters, so he fights them and not others nearby.
            control.OnHuntStarted(prey);
            control.BeginFight(hero, prey);
            SysNotifyMgr.Instance.ShowTip("AutoFight_On");
            return;
        }
        bool hasEnemy = HasEnemy(hero);
        // On a trip he fights when he arrives.
        if (!MapTransferUtility.Instance.IsOnTrip && !MapArea.IsInMapArea(hero.CurMapArea, GA_Hero.PeacefulAreas))
        {
            hero.Behaviour.StartHandupAI();
            control.OnFightOrdered(hasEnemy);
        }
        SysNotifyMgr.Instance.ShowTip(hasEnemy ? "AutoFight_On" : "AutoFight_Nobody");
    }

    static bool HasEnemy(GA_Hero hero) => hero.SelectTarget is GActorFight chosen && chosen != hero.BossNearby
        || (hero.IsDungeon() ? GAMgr.Instance.FindAtkTarget(hero.Pos, SearchRadius, 360, -1)
            : GAMgr.Instance.FindCommonTarget(hero.Pos, SearchRadius, int.MaxValue)) is not null;

    protected override void OnStep()
    {
        m_FightingLight.Active = HeroControl.Instance.IsFightSwitchedOn;
        bool isFighting = HeroControl.IsAutoFighting(Hero);
        if (isFighting == WindowCenter.Instance.IsOpen<ExperienceOpenWin>()) return;
        if (isFighting) WindowCenter.Instance.Open<ExperienceOpenWin>();
        else WindowCenter.Instance.Close<ExperienceOpenWin>();
    }
}
