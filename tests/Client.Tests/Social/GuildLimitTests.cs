using PracticeWorld;
using PracticeWorld.Features;
using Bags = PracticeWorld.Features.Packs;

namespace Client.Tests.Social;

/// <summary>The server's rules for guilds: prices, offices, numbers of members, and rewards.</summary>
public class GuildLimitTests
{
    const uint OpenGuildId = 501;
    const int GuildItemId = 9201, GuildBossMap = 8001, Day = 24 * 3600;

    static GuildData GetGuild(TestWorld world) => world.Get<Guilds>().GetGuild(world.Hero)!;
    static void CreateGuild(TestWorld world) => world.Ask(new CA404_tagCGPyCreatFamily { Name = "Larks" });
    /// <summary>The hero's own guild has dishes for one boss, and he calls it.</summary>
    static void CallBoss(TestWorld world)
    {
        if (world.Get<Guilds>().GetGuild(world.Hero) is null) CreateGuild(world);
        (GetGuild(world).Level, GetGuild(world).Dishes) = (2, 40);
        world.Ask(new CA405_tagCGOpenFamilyBossFB());
    }

    static bool TryJoin(TestWorld world, Hero who, uint guild)
    {
        world.Ask(new CA602_tagCGRequesJoinFamily { AddFamilyID = guild }, who);
        return world.Get<Guilds>().GetGuild(who) is not null;
    }

    static uint GuildTokens(TestWorld world) => Wallet.GetAmount(world.Hero, Money.GuildTokens);

    [Fact]
    public void Offices_and_memberships_follow_the_rules() => Trial.RunAll(
        new("who looks after the door throws out nobody of his own office", 30, static world =>
        {
            CreateGuild(world);
            Hero[] others = [world.Add("Ben"), world.Add("Cy"), world.Add("Di")];
            foreach (var one in others) TryJoin(world, one, GetGuild(world).Id);
            foreach (var one in others[..2]) GetGuild(world).GetMember(one.ID)!.Duty = GuildData.DeputyDuty;
            foreach (var one in others[1..]) world.Ask(new C0F09_tagCDeleteFamilyMember { MemberID = one.ID }, others[0]);
            return string.Join(' ', GetGuild(world).Members.Select(one => world.World.Accounts.Heroes.First(hero => hero.ID == one.Id).Name));
        }, "Ann Ben Cy"),
        new("a full guild takes nobody", 30, static world =>
        {
            CreateGuild(world);
            for (uint i = 2; i < GetGuild(world).Row.memberCnt; i++) GetGuild(world).Members.Add(new() { Id = 90000 + i, Name = "Reed" });
            return (TryJoin(world, world.Add("Ben"), GetGuild(world).Id), TryJoin(world, world.Add("Cy"), GetGuild(world).Id));
        }, (true, false)),
        new("the first neighbours also come if the founder has ended the game", 30, static world =>
        {
            CreateGuild(world);
            world.Wait(600);
            world.Restart();
            world.Do(() => world.Get<Guilds>().OnLogin(world.Hero));
            int before = GetGuild(world).Members.Count;
            world.Wait(3600);
            return (before, GetGuild(world).Members.Count);
        }, (1, 3)),
        new("who was alone in a guild of an older world gets neighbours, once", 30, static world =>
        {
            CreateGuild(world);
            GetGuild(world).NpcsComeAt = new GuildData().NpcsComeAt;
            int CountAfterLogin()
            {
                world.Do(() => world.Get<Guilds>().OnLogin(world.Hero));
                world.Wait(1);
                return GetGuild(world).Members.Count;
            }
            int came = CountAfterLogin();
            GetGuild(world).Members.RemoveAll(static one => one.IsSimulated);
            world.Restart();
            return (came, CountAfterLogin());
        }, (3, 1)),
        new("into a guild that looks at people one comes by an invitation", 30, static world =>
        {
            CreateGuild(world);
            GetGuild(world).TakesAll = false;
            var ben = world.Add("Ben");
            void Answer() => world.Ask(new C0F08_tagAskJoinFamilyReply { TagPlayerID = world.Hero.ID, IsOK = 1 }, ben);
            Answer();
            int before = GetGuild(world).Members.Count;
            world.Ask(new C0F05_tagCAddFamilyPlayer { TagID = ben.ID });
            Answer();
            return (before, GetGuild(world).Members.Count);
        }, (1, 2)),
        new("all officers see that an applicant has been refused", 30, static world =>
        {
            CreateGuild(world);
            var (ben, cy) = (world.Add("Ben"), world.Add("Cy"));
            TryJoin(world, ben, GetGuild(world).Id);
            (GetGuild(world).TakesAll, GetGuild(world).GetMember(ben.ID)!.Duty) = (false, GuildData.DeputyDuty);
            TryJoin(world, cy, GetGuild(world).Id);
            world.Ask(new CA403_tagCGJoinFamilyReply { TagPlayerID = cy.ID }, ben);
            return world.Sent.OfType<HA401_tagGCViewFamilyRequestInfo>().Count(static list => list.MemberInfo.Length == 0);
        }, 2),
        new("the key goes on after two weeks without its keeper", 30, static world =>
        {
            CreateGuild(world);
            var ben = world.Add("Ben");
            TryJoin(world, ben, GetGuild(world).Id);
            (world.Hero.IsInWorld, GetGuild(world).GetMember(world.Hero.ID)!.OfflineSince) = (false, Clocks.Now);
            bool Leads(int days)
            {
                world.Wait(days * 24 * 3600);
                world.Do(() => world.Get<Guilds>().OnLogin(ben));
                return GetGuild(world).GetMember(ben.ID)!.Duty == GuildData.Leader;
            }
            return (Leads(13), Leads(1), world.Hero.Saved<Mail.Mailbox>().Mails.Count(static letter => letter.Text.Contains("Family_Duty")));
        }, (false, true, 1)));

    [Fact]
    public void Funds_and_rewards_of_a_guild_follow_the_rules() => Trial.RunAll(
        new("the next level costs its funds", 30, static world =>
        {
            CreateGuild(world);
            GetGuild(world).Funds = 1000;
            for (int i = 0; i < 2; i++) world.Ask(new CA407_tagCGFamilyLVUp());
            return ((int)GetGuild(world).Level, GetGuild(world).Funds);
        }, (2, 400u)),
        new("errands bring so much a week and no more", 30, static world =>
        {
            CreateGuild(world);
            for (int i = 0; i < 3; i++) world.Do(() => world.Get<Guilds>().AddFunds(world.Hero, 600));
            return GetGuild(world).Funds;
        }, 4200u),
        new("the Landlord comes as often as the guild is large", 30, static world =>
        {
            CreateGuild(world);
            (GetGuild(world).Level, GetGuild(world).Dishes) = (2, 90);
            for (int i = 0; i < 2; i++)
            {
                world.Ask(new CA405_tagCGOpenFamilyBossFB());
                world.Do(() => world.Get<Guilds>().OnBossFightEnded(GetGuild(world)));
            }
            return (GetGuild(world).BossCalls, GetGuild(world).Dishes);
        }, (1, 60u)),
        new("a dinner to which nobody comes doesn't count", 30, static world =>
        {
            CallBoss(world);
            var called = (GetGuild(world).BossCalls, GetGuild(world).Dishes);
            world.Wait(700);
            return (called, GetGuild(world).BossCalls, GetGuild(world).Dishes);
        }, ((1, 10u), 0, 40u)),
        new("nor one on Sunday, if the game is closed until Monday", 30, static world =>
        {
            world.Clock.Move(6 * Day);
            CallBoss(world);
            world.Restart();
            world.Clock.Move(Day);
            return (GetGuild(world).BossCalls, GetGuild(world).Dishes);
        }, (0, 40u)),
        new("one comes to a dinner as long as there is time for a fight", 30, static world =>
        {
            bool TryEnter(double seconds)
            {
                CallBoss(world);
                world.Clock.Move(seconds);
                world.Ask(new C0321_tagCEnterFbGameEvent { MapID = GuildBossMap });
                bool isClosed = world.Sent.OfType<H0212_tagNotifyCode>().Any(static notice => notice.Msg == "Guild_NoDinner");
                // The boss leaves some seconds later.
                world.Wait(5);
                return !isClosed;
            }
            return (TryEnter(640), TryEnter(500));
        }, (false, true)),
        new("the Landlord can come again right after a dinner", 30, static world =>
        {
            CallBoss(world);
            var ben = world.Add("Ben");
            TryJoin(world, ben, GetGuild(world).Id);
            world.Ask(new C0321_tagCEnterFbGameEvent { MapID = GuildBossMap }, ben);
            world.Wait(665);
            (GetGuild(world).Level, GetGuild(world).Dishes) = (5, 40);
            world.Ask(new CA405_tagCGOpenFamilyBossFB());
            world.Ask(new C0321_tagCEnterFbGameEvent { MapID = GuildBossMap });
            return (GetGuild(world).BossCalls, world.Sent.OfType<H0212_tagNotifyCode>().Any(static notice => notice.Msg == "Guild_NoDinner"));
        }, (2, false)),
        new("a neighbour who leads calls the Landlord when somebody is there", 30, static world =>
        {
            TryJoin(world, world.Hero, OpenGuildId);
            GetGuild(world).Dishes = 40;
            world.Do(() => world.Get<Guilds>().OnLogin(world.Hero));
            world.Wait(60);
            return GetGuild(world).IsBossCalled;
        }, true),
        new("a salary comes every day", 30, static world =>
        {
            TryJoin(world, world.Hero, OpenGuildId);
            for (int i = 0; i < 4; i++)
            {
                world.Ask(new CA504_tagCMPlayerGetReward { RewardType = 4 });
                if (i == 1) world.Wait(24 * 3600);
            }
            return GuildTokens(world);
        }, 40u),
        new("each level of an art has its price, and each art its age", 30, static world =>
        {
            TryJoin(world, world.Hero, OpenGuildId);
            world.Do(() => world.Get<Wallet>().Add(world.Hero, Money.GuildCredit, 100));
            foreach (uint art in (uint[])[1, 1, 3]) world.Ask(new CA607_tagCMFamilyTechLVUP { TechID = art });
            return Wallet.GetAmount(world.Hero, Money.GuildCredit);
        }, 70u),
        new("a ring of errands pays once", 60, static world =>
        {
            TryJoin(world, world.Hero, OpenGuildId);
            var errands = world.Get<GuildTasks>();
            world.Do(() => { world.Get<Wallet>().Add(world.Hero, Money.Diamonds, 100); errands.TryTalk(world.Hero, GuildItemId); });
            world.Ask(new C0802_tagCNPCAnswer { Answer = "OK" });
            for (int i = 0; i < 10; i++)
                world.Do(() => errands.TrySkipForDiamonds(world.Hero,
                    (int)world.Sent.OfType<H0827_tagMissionDesc>().Last(static one => one.MissionState == 1).MissionID));
            uint before = GuildTokens(world);
            for (int i = 0; i < 2; i++) world.Ask(new CA221_tagCMGetRunTaskEndAward { Type = 12 });
            return GuildTokens(world) - before;
        }, 40u));
}
