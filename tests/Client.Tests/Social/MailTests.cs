using PracticeWorld.Features;
using Vexal.UI;
using Store = PracticeWorld.Features.Packs;

namespace Client.Tests.Social;

public class MailTests
{
    const int PotionId = 3003, BladeId = 11201, Copper = 2100;

    /// <summary>Items that don't fit into the bag are mailed, and stay in the mail until there is room.</summary>
    [Fact]
    public void Items_that_do_not_fit_are_mailed() => Fresh.Run(static () =>
    {
        using var world = new TestWorld();
        var (hero, packs, post) = (world.Hero, world.Get<Store>(), world.Get<Mail>());
        world.Do(() =>
        {
            while (packs.TryAdd(hero, BladeId)) { }
            post.GiveOrMail(hero, [new(PotionId, 250), new(Copper, 70)]);
        });
        var letter = world.Last<HA9A1_tagGCQueryCompensationResult>()!.PackList.Single();
        Assert.Equal((250, 0u), (letter.Items.Sum(static one => (int)one.Count), letter.Silver));

        world.Ask(new CA53B_tagCMRequestCompensation { GUID = letter.GUID });
        Assert.Equal((0, 0), (world.Last<HA31A_tagMCGiveCompensationResult>()!.Result, Store.Count(hero, PotionId)));

        world.Do(() => packs.TryTake(hero, BladeId, 10));
        world.Ask(new CA53B_tagCMRequestCompensation { GUID = letter.GUID });
        Assert.Equal((1, 250), (world.Last<HA31A_tagMCGiveCompensationResult>()!.Result, Store.Count(hero, PotionId)));
        world.Ask(new CA53B_tagCMRequestCompensation { GUID = letter.GUID });
        Assert.Equal((0, 250), (world.Last<HA31A_tagMCGiveCompensationResult>()!.Result, Store.Count(hero, PotionId)));
    });

    // The mail window shows five items, so no mail holds more. Items for a full bag are collected in as few mails as possible.
    [Fact]
    public void A_mail_holds_no_more_items_than_the_window_shows() => Fresh.Run(static () =>
    {
        using var world = new TestWorld();
        var (hero, packs, post) = (world.Hero, world.Get<Store>(), world.Get<Mail>());
        string DescribeLetters() => string.Join(' ', world.Sent.OfType<HA9A1_tagGCQueryCompensationResult>().SelectMany(static told => told.PackList)
            .GroupBy(static one => one.GUID)
            .Select(static same => $"{same.Last().Items.Length}:{same.Last().Items.Sum(static one => one.Count)}+{same.Last().Silver}"));
        world.Do(() =>
        {
            world.Sent.Clear();
            post.Send(hero, "Welcome", [new(BladeId, 7), new(Copper, 70)]);
        });
        Assert.Equal("5:5+70 2:2+0", DescribeLetters());
        world.Do(() =>
        {
            while (packs.TryAdd(hero, BladeId)) { }
            world.Sent.Clear();
            for (int i = 0; i < 20; i++) post.GiveOrMail(hero, PotionId);
            post.GiveOrMail(hero, BladeId, 4);
            post.GiveOrMail(hero, BladeId);
        });
        Assert.Equal("5:24+0 1:1+0", DescribeLetters());
    });

    /// <summary>More items can arrive in the mail that the player is looking at.</summary>
    [Fact]
    public void The_open_mail_stays_read_when_items_are_added() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome();
        void SendPotion()
        {
            player.World.RunAndWait(() => player.World.Get<Mail>().MailLeftItems(player.World.Heroes.First(), [new(PotionId)]));
            player.Play.Wait(1);
        }
        SendPotion();
        WindowCenter.Instance.Open("MailWin");
        player.Play.Wait(1);
        SendPotion();
        var mail = MailAllModel.Instance.GetTimeOrderMaillist().Single(static mail => mail.HasAttachments);
        Assert.Equal((2, 1), ((int)mail.Items.Single().Count, (int)mail.IsRead));
    });

    [Fact]
    public void A_new_mail_is_not_selected_with_all_others() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome();
        WindowCenter.Instance.Open("MailWin");
        player.Play.Wait(1).Click("_allSelectToggle");
        var all = UITestDriver.Find("_allSelectToggle")!.Get<TickBox>()!;
        Assert.True(all.IsOn);
        player.World.RunAndWait(() => player.World.Get<Mail>().MailLeftItems(player.World.Heroes.First(), [new(PotionId)]));
        player.Play.Wait(1);
        Assert.False(all.IsOn);
        player.Play.Click("_allSelectToggle");
        Assert.True(MailAllModel.Instance.GetTimeOrderMaillist().TrueForAll(static mail => mail.isChoose));
    });

    [Fact]
    public void Guild_tokens_can_be_taken_with_a_full_bag() => Fresh.Run(static () =>
    {
        const int tokens = 2115;
        using var player = Player.AtHome();
        player.World.RunAndWait(() =>
        {
            var hero = player.World.Heroes.First();
            while (player.World.Get<Store>().TryAdd(hero, BladeId)) { }
            player.World.Get<Mail>().Write(hero, "Mei", "Hello", "", [new(tokens, 5)]);
        });
        WindowCenter.Instance.Open("MailWin");
        player.Play.Wait(1).Click("_receiveBtn");
        Assert.True(player.Sees(static () => UIHelper.GetMoneyCnt(Money.GuildTokens) == 5, 2));
    });

    /// <summary>When the bag is full, "Take" leaves items in some of the selected mails. The open one may be empty.</summary>
    [Fact]
    public void The_question_before_mails_are_deleted_counts_those_with_items() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome();
        player.World.RunAndWait(() =>
        {
            foreach (int items in (int[])[1, 1, 0])
                player.World.Get<Mail>().Write(player.World.Heroes.First(), "Mei", "Hello", "", items == 0 ? [] : [new(PotionId)]);
        });
        WindowCenter.Instance.Open("MailWin");
        player.Play.Wait(1).Click("_allSelectToggle").Wait(0.5).Click("_deleteBtn").Wait(0.5);
        Assert.Contains(": 2.", ConfirmCancel.popConfirmInfo);
    });

    [Fact]
    public void A_reward_is_claimed_once_and_a_daily_one_once_a_day() => Fresh.Run(static () =>
    {
        using var world = new TestWorld();
        var claims = world.Get<RewardClaims>();
        bool ClaimReward(int place, bool daily)
        {
            bool taken = false;
            world.Do(() => taken = claims.TryClaim(world.Hero, GotServerRewardType.Def_RewardType_Activity, place, [new(PotionId)], daily));
            return taken;
        }
        Assert.Equal([true, false, true, true], [ClaimReward(2, false), ClaimReward(2, false), ClaimReward(3, false), ClaimReward(2, true)]);
        world.Do(() => Assert.Equal(0b1100u, RewardClaims.GetBits(world.Hero, GotServerRewardType.Def_RewardType_Activity)));
        Assert.Equal(3, Store.Count(world.Hero, PotionId));
    });

    [Fact]
    public void The_first_login_of_a_day_brings_a_mail_about_its_activities() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 30);
        var days = new HashSet<DateTime>();
        for (int day = 1; day <= 2; day++)
        {
            for (int i = 0; i < 2; i++) world.Do(() => world.Get<Mail>().OnLogin(world.Hero));
            days.Add(world.Hero.Saved<Mail.Mailbox>().Mails.Single(static one => one.Text.Contains("TodayDailyTask")).Written.Date);
            world.Wait(24 * 3600);
        }
        Assert.Equal(2, days.Count);
    });
}
