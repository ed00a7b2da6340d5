using Vexal.UI;

namespace Client.Tests.World;

public class HeroPlayTests
{
    [Fact]
    public void A_new_level_fills_the_life_bar_over_the_hero() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(60);
        player.World.RunAndWait(() =>
        {
            var hero = player.World.Heroes.Single();
            while (hero.Level == 60) player.World.Get<PracticeWorld.Features.Experience>().AddExp(hero, 10000);
        });
        Assert.True(player.Sees(static () => PlayerDatas.Instance.baseData.LV == 61, 5));
        player.Play.Run();
        var health = PlayerDatas.Instance.hero!.ActorInfo;
        Assert.Equal(health.RealMaxHp, health.RealHp);
    });

    // A monster's warning lasts about a second. The hero first finished his attack, and was hit.
    [Fact]
    public void A_dodge_roll_breaks_off_a_common_attack() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(9);
        player.Play.FrameLength = 0.05;
        var hero = PlayerDatas.Instance.hero!;
        HeroControl.Instance.IsAutoOn = false;
        var monsters = GAMgr.Instance.GetAll().OfType<GA_NpcFightNorm>();
        hero.Pos = monsters.MinBy(monster => Vector3.Distance(monster.Pos, hero.Pos))!.Pos + new Vector3(2, 0, 0);
        player.Play.Key(Key.Space);
        Assert.True(player.Sees(() => hero.State == E_ActorState.CommonAtk, 20));
        player.Play.Wait(0.1).Key(Key.R);
        Assert.True(player.Sees(() => hero.State == E_ActorState.Roll, 0.15));
    });

    // The player moves his hero by keys and by stick, uses a skill, and starts auto-play. An open question stops the movement.
    [Fact]
    public void A_hero_follows_keys_stick_and_auto_play() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.Play.FrameLength = 0.05;
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ann").Hero =
            new() { ID = 7, Name = "Ann", Job = 1, Level = 9, MapID = 10010, X = 128, Y = 68 });
        player.LogIn();
        player.Until(GameNetSystem.NetState.Connected, 20);
        Assert.True(player.Sees(() => !StageLoad.Instance.isLoading && UITestDriver.Find("JoystickBase") is not null
            && PlayerDatas.Instance.IsTickVaild()));
        // The guide for the first steps is completed already.
        NewBieCenter.Instance.CompleteAllGuides();
        player.Sees(() => false, 1);

        var hero = PlayerDatas.Instance.hero!;
        float Moved(Action how)
        {
            var start = hero.Pos;
            how();
            return Vector3.Distance(start, hero.Pos);
        }
        // A click below the only quest of the list is one on the ground.
        Assert.InRange(Moved(() => player.Play.Click(new Vector2(200, 420)).Wait(0.6)), 1.5f, 4);
        // The mouse moves the stick only by dragging, so a click on it goes to the ground, too.
        Assert.InRange(Moved(() => player.Play.Click("JoystickBase").Wait(0.6)), 1.5f, 4);
        Assert.InRange(Moved(() => player.Play.Hold(Key.W, 0.6)), 1.5f, 4);
        Assert.InRange(Moved(() => player.Play.Press("JoystickBase").Move(UITestDriver.GetClickPoint("JoystickBase") + new Vector2(40, 0)).Wait(0.6)),
            1.5f, 4);
        player.Play.Release(UITestDriver.GetClickPoint("JoystickBase")).Run(2);
        Assert.Equal((false, E_ActorState.Idle), (UserInputHandler.isTouched, hero.State));
        // On a slow computer, the player presses and releases within one frame.
        player.Play.FrameLength = 0.2;
        Assert.InRange(Moved(() =>
        {
            InputFeed.KeyDown(Key.W);
            InputFeed.KeyUp(Key.W);
            player.Play.Run(4);
        }), 0.3f, 2);
        Assert.InRange(Moved(() =>
        {
            var stick = UITestDriver.GetClickPoint("JoystickBase");
            InputFeed.Press(stick);
            InputFeed.Move(stick + new Vector2(40, 0));
            InputFeed.Release(stick + new Vector2(40, 0));
            player.Play.Run(5);
        }), 0.3f, 2);
        Assert.Equal((false, E_ActorState.Idle), (UserInputHandler.isTouched, hero.State));
        player.Play.FrameLength = 0.05;
        // The dodge roll starts with the key, and its cooldown when the server answers.
        Assert.InRange(Moved(() => player.Play.Key(Key.R).Wait(0.8)), 2, 6);
        Assert.True(player.Sees(() => hero.SkillMgr.Get(GA_Hero.Roll)!.cd > 0 && hero.State == E_ActorState.Idle, 3));
        Vexal.UI.ConfirmCancel.ShowPopConfirm("", "Really?", (Action<bool>?)null);
        player.Play.Wait(0.5);
        Assert.Equal(0, Moved(() => player.Play.Hold(Key.W, 0.6)));
        player.Play.Key(Key.Escape).Wait(0.5);

        // The skill starts in the same frame as the key.
        hero.SkillMgr.Get(12000)!.cd = 0;
        int used = 0;
        HeroBehaviour.onCastSkill += id => { if (id == 12000) used++; };
        hero.Behaviour.StartHandupAI();
        Assert.True(player.Sees(() => used > 0, 40));
        Assert.True(player.Sees(() => PlayerDatas.Instance.baseData.TotalExp > 0, 90));
        Assert.True(hero.aiHandler.IsAuto());
    });

    // A changed piece of equipment is visible at once, and a hero who runs for a while mounts automatically.
    [Fact]
    public void A_hero_changes_equipment_and_rides() => Fresh.Run(static () =>
    {
        const uint wings = 1821;
        using var player = new Player();
        player.Play.FrameLength = 0.05;
        player.World.RunAndWait(() =>
        {
            var ann = player.World.Accounts.GetOrCreate("Ann").Hero =
                new() { ID = 7, Name = "Ann", Job = 1, Level = 60, StartLevel = 60, MapID = 10010, X = 128, Y = 68 };
            PracticeWorld.Features.Packs.GetPack(ann, PackType.Item)[0] = new() { Item = (int)wings };
        });
        player.LogIn();
        Assert.True(player.Sees(() => !StageLoad.Instance.isLoading && PlayerDatas.Instance.hero?.Body is not null
            && PlayerDatas.Instance.IsTickVaild()));
        player.Sees(() => false, 1);

        var hero = PlayerDatas.Instance.hero!;
        Assert.True(hero.ClothesItemID > 11104, $"{hero.ClothesItemID}");
        GameNetSystem.Instance.SendInfo(new C0703_tagCEquipItem { ItemIndex = 0 });
        Assert.True(player.Sees(() => hero.WingItemID == wings && hero.MovingState == E_MovingState.Fly, 5));
        player.Play.Hold(Key.W, 1);
        InputFeed.KeyDown(Key.D);
        Assert.True(player.Sees(() => hero.MovingState == E_MovingState.Ride && hero.IsRun(), 20));
        InputFeed.KeyUp(Key.D);
        Assert.True(player.Sees(hero.IsIdle, 3));
        // The hero stays on his mount when another rider dashes.
        TestClient.ShowBen().ActorInfo.horseItemID = 3521;
        TestClient.Receive(new H0428_tagPlayerRideHorse { PlayerID = TestClient.Ben, Ride = 1 });
        TestClient.Receive(new HB402_tagMCRush { ID = TestClient.Ben, PosX = 150, PosY = 90 });
        player.Play.Wait(1);
        Assert.Equal(E_MovingState.Ride, hero.MovingState);
        // A dodge roll makes the hero dismount.
        player.Play.Key(Key.R);
        Assert.True(player.Sees(() => hero.MovingState == E_MovingState.Fly, 5));
    });

    // The names of new statuses rise by one line each. After many at once the next one must not rise over the whole screen.
    [Fact]
    public void The_name_of_a_status_rises_by_one_line() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome();
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<StatusTipWin>(), 10));

        float GetTop(int statuses)
        {
            for (int i = 0; i < statuses; i++)
                StatusMgr.Instance.Request(new() { ObjID = PlayerDatas.Instance.PlayerId, SkillID = 10906, BuffType = 1, LastTime = 1000 });
            float top = float.MinValue;
            player.Sees(() =>
            {
                foreach (var line in WindowCenter.Instance.Get<StatusTipWin>()!.Owner.FindAllBelow<TipController>(false))
                    top = MathF.Max(top, line.rectTransform.Anchored.Y);
                return false;
            }, 3);
            return top;
        }

        float usual = GetTop(1);
        GetTop(7);
        Assert.Equal(usual, GetTop(1), 5f);
    });
}
