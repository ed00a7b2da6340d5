using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Quests;

public class GuideTests
{
    const int FirstWalk = 1, ToTalk = 11, ToStrike = 12, ToWear = 16, Forge = 21, ToForge = 1, Orb = 12202;

    static NewBieCenter Guides => NewBieCenter.Instance;
    static TaskModel Tasks => TaskModel.Instance;
    static bool Hints(int hint) => FunctionalGuideCenter.Instance.ExistUnderwayGuide(hint) && Stepper.Find("FunctionalGuideBehaviour") is not null;

    /// <summary>Asserts that the tip of the guide's finger is on the element, whatever the screen size.</summary>
    static void PointsAt(string thing)
    {
        var finger = Stepper.Find("m_Arrow")!.At;
        var box = Stepper.Find(thing)!.Get<Box>()!;
        var tip = finger.ToWorld(new(0, -finger.Owner.Get<Box>()!.Size.Y / 2 + 4, 0));
        var at = box.At.ToLocal(tip);
        Assert.InRange(at.X, box.Inner.X - 12, box.Inner.Right + 12);
        Assert.InRange(at.Y, box.Inner.Y - 12, box.Inner.Top + 12);
    }

    [Fact]
    public void ANewcomerIsLedAndNeverHeld() => Fresh.Run(static () =>
    {
        using var player = StoryTests.Begin(1);
        var play = player.Play;
        Assert.True(player.Sees(static () => Guides.currentGuide == FirstWalk && Stepper.Find("SelectBox1") is not null));
        foreach (var (width, height) in new[] { (1024, 768), (1920, 1080), (1334, 750) })
        {
            ScreenSpace.Resize(width, height);
            play.Wait(0.3);
            PointsAt("m_FlyingShoesTaskButton");
        }
        play.Click("m_FlyingShoesTaskButton");
        Assert.False(Guides.inGuiding);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<TaskBoxBGMWin>() && Hints(ToTalk)));
        play.Wait(0.5);
        PointsAt("_BtnRewards");
        play.Click("_BtnRewards");
        Assert.True(player.Sees(static () => Tasks.allMissionDict[1001].descIndex == 1 && Hints(ToStrike)));
        Assert.False(Hints(ToTalk));
        play.Wait(0.5).Click("AttackBtn");
        Assert.False(Hints(ToStrike));

        // The bag contains a better item than the worn one.
        player.World.RunAndWait(() => player.World.Get<Experience>().AddExp(player.World.Accounts.GetOrCreate("Ann").Hero!, 250));
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Packs>().Give(player.World.Accounts.GetOrCreate("Ann").Hero!, Orb));
        Assert.True(player.Sees(static () => Stepper.Find("m_Puton") is not null && Stepper.Find("m_Beside") is not null));
        play.Wait(0.5);
        PointsAt("m_Puton");
        play.Click("m_Puton");
        Assert.True(Guides.IsGuideCompleted(ToWear));
        // The item is a good one, so the guide shows its tip in the bag. The player leaves both.
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<EquipTipWin>()));
        Assert.True(player.Sees(() => { play.Wait(0.5).Key(Key.Escape); return WindowCenter.Instance.IsOpen<MainInterfaceWin>(); }));

        // The forge is unlocked: its icon flies to the new button, and a guide leads into the window.
        player.World.RunAndWait(() => player.World.Get<Experience>().AddExp(player.World.Accounts.GetOrCreate("Ann").Hero!, 4000));
        Assert.True(player.Sees(static () => Guides.currentGuide == Forge));
        Assert.True(player.Sees(static () => Guides.guideStep != 0 && Stepper.Find("m_ClickHintRoot") is not null));
        Assert.True(NewUnLockFunctionEffectRecorder.Contain(ToForge));
        play.Wait(0.5);
        PointsAt("Strengthen1Button");
        play.Click("Strengthen1Button");
        Assert.False(NewUnLockFunctionEffectRecorder.Contain(ToForge));
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<EquipFrameWin>()));
        // When the player closes the window, the guide ends.
        play.Wait(0.5).Key(Key.Escape);
        Assert.True(player.Sees(static () => !Guides.inGuiding, 8));
        int[] done = [FirstWalk, ToTalk, ToStrike, Forge];
        Assert.All(done, static guide => Assert.True(Guides.IsGuideCompleted(guide)));
        Assert.Equal([], done.Except(PracticeWorld.Features.Guides.Of(player.World.Accounts.GetOrCreate("Ann").Hero!)));
    });

    [Fact]
    public void TheFirstPointsOfHisRootsAreShown() => Fresh.Run(static () =>
    {
        const int roots = 40;
        using var player = StoryTests.Begin(36);
        // The other guides belong to functions that were unlocked earlier.
        Guides.CompleteAllGuides();
        Guides.ResetGuide(roots);
        Guides.StartNewBieGuide(roots);
        foreach (var thing in (string[])["Head", "Function_1", "m_Recommend"])
        {
            Assert.True(player.Sees(() => Guides.guideStep != 0 && Stepper.Find("m_ClickHintRoot") is not null && Stepper.Find(thing) is not null), thing);
            player.Play.Wait(0.6);
            PointsAt(thing);
            player.Play.Click(thing);
        }
        Assert.True(player.Sees(static () => Guides.IsGuideCompleted(roots)));
    });

    [Fact]
    public void AFunctionBringsItsGiftOnce() => Fresh.Run(static () =>
    {
        const int iron = 3021, tooEarly = 12;
        using var player = StoryTests.Begin(12);
        var (notices, packs) = (FeatureNoticeModel.Instance, PackModel.Instance);
        Assert.True(player.Sees(() => notices.IsRewardClaimable(ToForge)));
        int before = packs.GetItemCountByID(PackType.Item, iron);
        for (int i = 0; i < 2; i++) notices.SendGetAward(ToForge);
        notices.SendGetAward(tooEarly);
        Assert.True(player.Sees(() => notices.IsRewardClaimed(ToForge)));
        Assert.False(player.Sees(() => notices.IsRewardClaimed(tooEarly), 1));
        Assert.Equal(before + 3, packs.GetItemCountByID(PackType.Item, iron));
    });

    /// <summary>A function is on unless its channel switches it off. Only the value 1 switches it on explicitly.</summary>
    [Theory]
    [InlineData("""{"here":1}""", 1)]
    [InlineData("""{"here":"0"}""", 0)]
    [InlineData("""{"here":"on"}""", 0)]
    [InlineData("""{"there":0}""", 1)]
    [InlineData("", 1)]
    public void AChannelMayLackAFunction(string channels, int on) =>
        Assert.Equal(on, new FuncSwitchModel.FuncSwithData(new() { ID = 7, AppIdSwitch = channels }).GetSwitchNum("here"));
}
