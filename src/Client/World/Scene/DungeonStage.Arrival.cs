using System.Collections;
using Vexal.UI;

// What happens when a map has been loaded: the hero can move, and the main interface opens.
public partial class DungeonStage
{
    public override void OnStageLoadFinish()
    {
        base.OnStageLoadFinish();
        if (Data.hero is { } hero) ResetHero(hero);
        CameraController.Instance.IfAlive()?.ResetOriginal();
        Data.RequestWorldTick();
        Windows.Open<MainInterfaceWin>();
        // Loading has closed these windows. The last one must know the hero's health on arrival.
        foreach (var name in (string[])["MapNameHintWin", nameof(ExperienceGetWin), "NewItemGetWin", "AttributePromoteShowWin", "StatusTipWin",
            nameof(NearDeathWin)]) Show(name);
        if (DTCB105_tagMCPlayerWallow.forceOffLine) Show(nameof(AntiAddictionWin));
        BeginStory();
        CreateGates();
        ClientSceneManager.Instance.Init(Data.baseData.MapID);
        ClientCollectUtility.Init();
        PrepareHandler.Instance.Init();
        StartRoutine(CreateAreas());
        FakePlayerManager.Instance.Start = CurrentMapType == MapType.OpenCountry && !ClientDungeonStageUtility.isClientDungeon;
        if (CurrentMapType == MapType.OpenCountry) StartRoutine(EnterOpenCountry()); else OnEnterNormalDungeon();
        StartAutoFight();
    }

    static void ResetHero(GA_Hero hero)
    {
        GA_Hero.s_MapSwitching = GA_Hero.s_Flying = GA_Hero.forceAutoFight = false;
        // An action that the hero began during the map change still refers to the old map.
        if (hero.aiHandler.IsAuto()) hero.aiHandler.Stop();
        hero.aiHandler.PriorityNpcID = 0;
        hero.CurMapArea = 256;
        hero.currentBossArea = null;
        hero.LockTarget = hero.SelectTarget = null;
        hero.SkillMgr.ResetAllCD();
    }

    static void Show(string window)
    {
        if (window == "" || Windows.IsOpen(window)) return;
        if (ClassNames.Find(window) is not null) Windows.Open(window); else LogBook.Info("There is no window {0}", window);
    }

    /// <summary>Plays the opening story for a new hero.</summary>
    static void BeginStory()
    {
        int player = (int)Data.PlayerId;
        if (Data.baseData.LV != 1 || CreateRolePostProcessor.HasPlayMovie(player)) return;
        Windows.Close<MainInterfaceWin>();
        CreateRolePostProcessor.Begin(() =>
        {
            CreateRolePostProcessor.RecordPlayMovie(player);
            Windows.Open<MainInterfaceWin>();
            if (!PreFightMission.Instance.IsFinished()) return;
            var tasks = TaskModel.Instance;
            tasks.AutomaticTripToTask(tasks.currentMission);
        });
    }

    static IEnumerator EnterOpenCountry()
    {
        var team = TeamModel.Instance;
        if (Clocks.ExactReal < team.prepareBeginTime + GeneralDefine.teamReadyTime) Show("TeamPrepareWin");
        yield return null;
        yield return null;
        if (DungeonModel.Instance.dungeonResult.dataMapID == MapIds.OldBattlefield) Show("ActivitySettleWin");
    }

    public virtual void OnEnterNormalDungeon() => MapRules.Current.OnEntered();

    /// <summary>In some dungeons the hero starts to fight automatically.</summary>
    static void StartAutoFight()
    {
        if (DungeonOpenTimeConfig.Get(MapUtility.GetDataMapId()) is not { DoFight: 1 }) return;
        GA_Hero.forceAutoFight = true;
        if (Data.hero is { ActorInfo.serverDie: false } hero && !BossShowModel.BossShowing && !CrossServerUtility.IsCrossServerOneVsOne())
            HeroControl.Instance.BeginFight(hero);
    }
}
