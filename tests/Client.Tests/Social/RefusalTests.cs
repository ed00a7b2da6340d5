using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;
using DungeonServer = PracticeWorld.Features.Dungeons;

namespace Client.Tests.Social;

/// <summary>
/// Requests that the client may send, but that the server refuses, because another player has changed something or because only the server
/// knows the rule. The player must learn why.
/// </summary>
public class RefusalTests
{
    /// <summary>Sends the request and returns the key of the notice with which the server answers.</summary>
    static string Refuse(TestWorld world, GameNetPackBasic request, Hero? hero = null)
    {
        world.Ask(request, hero);
        return world.Last<H0212_tagNotifyCode>()?.Msg ?? "";
    }

    static GuildData FoundGuild(TestWorld world, string name, Hero leader)
    {
        world.Ask(new CA404_tagCGPyCreatFamily { Name = name }, leader);
        return world.Get<Guilds>().GetGuild(leader)!;
    }

    [Fact]
    public void Guilds_say_why_nobody_comes() => Trial.RunAll(
        new("the hero has applied to all already", 30, static world =>
        {
            foreach (var guild in world.Get<Guilds>().All) guild.TakesAll = false;
            world.Ask(new CA411_tagCGOneKeyJoinFamily());
            return Refuse(world, new CA411_tagCGOneKeyJoinFamily());
        }, "FairyRequested"),
        new("the guild has been dissolved", 60, static world =>
            Refuse(world, new CA602_tagCGRequesJoinFamily { AddFamilyID = 4711 }), "jiazu_dravi_671654"),
        new("the applicant has joined another guild", 60, static world =>
        {
            var (ben, cy) = (world.Add("Ben", 60), world.Add("Cy", 60));
            var guild = FoundGuild(world, "Larks", world.Hero);
            guild.TakesAll = false;
            FoundGuild(world, "Owls", ben);
            world.Ask(new CA602_tagCGRequesJoinFamily { AddFamilyID = guild.Id }, cy);
            world.Do(() => world.Get<Guilds>().AddHero(cy, world.Get<Guilds>().GetGuild(ben)!));
            return Refuse(world, new CA403_tagCGJoinFamilyReply { TagPlayerID = cy.ID, IsOK = 1 });
        }, "Guild_ApplicantGone"),
        new("an invitation holds after its sender has left, but not after the guild has gone", 60, static world =>
        {
            var (ben, cy) = (world.Add("Ben", 60), world.Add("Cy", 60));
            var guild = FoundGuild(world, "Larks", world.Hero);
            world.Do(() => world.Get<Guilds>().AddHero(ben, guild, GuildData.DeputyDuty));
            world.Ask(new C0F05_tagCAddFamilyPlayer { TagID = cy.ID }, ben);
            world.Ask(new C0F0A_tagCLeaveFamily(), ben);
            world.Ask(new C0F08_tagAskJoinFamilyReply { TagPlayerID = ben.ID, IsOK = 1 }, cy);
            bool isIn = world.Get<Guilds>().GetGuild(cy) == guild;
            world.Ask(new C0F0A_tagCLeaveFamily(), cy);
            return (isIn, Refuse(world, new C0F08_tagAskJoinFamilyReply { TagPlayerID = ben.ID, IsOK = 1 }, cy));
        }, (true, "Guild_InvitationOver")),
        new("a member becomes the leader just before he leaves", 60, static world =>
        {
            var (ben, guild) = (world.Add("Ben", 60), FoundGuild(world, "Larks", world.Hero));
            world.Do(() => world.Get<Guilds>().AddHero(ben, guild));
            world.Ask(new C0F06_tagCFamilyChangeMember { PlayerID = ben.ID, FamilyLV = GuildData.Leader });
            return Refuse(world, new C0F0A_tagCLeaveFamily(), ben);
        }, "Guild_Changed"),
        new("another member writes the last free notice first", 60, static world =>
        {
            var (ben, guild) = (world.Add("Ben", 60), FoundGuild(world, "Larks", world.Hero));
            world.Do(() => world.Get<Guilds>().AddHero(ben, guild, GuildData.DeputyDuty));
            foreach (var notice in (string[])["one", "two", "three"]) world.Ask(new C0F04_tagCFamilyChangeBroadcast { Msg = notice });
            uint had = Wallet.GetAmount(ben, Money.Diamonds);
            return (Refuse(world, new C0F04_tagCFamilyChangeBroadcast { Msg = "four" }, ben), Wallet.GetAmount(ben, Money.Diamonds) - had);
        }, ("Guild_Changed", 0u)));

    /// <summary>The hero leads a team with this guest.</summary>
    static Hero FormTeam(TestWorld world, Hero guest)
    {
        world.Ask(new CB901_tagCGCreateTeam { TagMapID = MapIds.FairyLand, ReqMinLV = 15, ReqMaxLV = 100 });
        world.Ask(new CB902_tagCGInvitePlayerJoinTeam { PlayerID = guest.ID });
        world.Ask(new C0903_tagCTeamReq { PlayerID = world.Hero.ID, Type = 1 }, guest);
        return guest;
    }

    [Fact]
    public void A_captain_learns_why_a_teammate_cannot_do_what_he_wants() => Trial.RunAll(
        new("the teammate can't be invited again", 30, static world =>
            Refuse(world, new CB902_tagCGInvitePlayerJoinTeam { PlayerID = FormTeam(world, world.Add("Ben")).ID }), "AlreadyInTeam2"),
        new("the next captain is offline", 30, static world =>
        {
            var ben = FormTeam(world, world.Add("Ben"));
            (ben.IsInWorld, ben.OnSent) = (false, null);
            return Refuse(world, new C0906_tagCTeamChangeMemberState { PlayerID = ben.ID, MemberLV = 2 });
        }, "Friend_OffLine"));

    /// <summary>Handles the request and returns the notices that all heroes have got.</summary>
    static string Notice(TestWorld world, GameNetPackBasic request, Hero hero)
    {
        world.Ask(request, hero);
        return string.Join(' ', world.Sent.OfType<H0212_tagNotifyCode>().Select(static one => one.Msg));
    }

    /// <summary>Cy applies to the hero's team, in which Ben is.</summary>
    static (Hero Ben, Hero Cy) Apply(TestWorld world)
    {
        var (ben, cy) = (FormTeam(world, world.Add("Ben")), world.Add("Cy"));
        world.Ask(new C0909_tagCRequestJoinTeam { PlayerID = world.Hero.ID }, cy);
        return (ben, cy);
    }

    [Fact]
    public void Nobody_waits_for_an_answer_that_never_comes() => Trial.RunAll(
        new("a new captain gets the open applications", 30, static world =>
        {
            var (ben, cy) = Apply(world);
            world.Ask(new C0906_tagCTeamChangeMemberState { PlayerID = ben.ID, MemberLV = 2 });
            bool isAsked = world.Last<HB907_tagGCRequestJoinTeam>()?.PlayerID == cy.ID;
            world.Ask(new C090A_tagCRequestJoinTeamReply { PlayerID = cy.ID, Type = 1 }, ben);
            return (isAsked, world.Get<PracticeWorld.Features.Teams>().GetTeam(cy) is not null);
        }, (true, true)),
        new("a new captain isn't asked about a player who has logged out meanwhile", 30, static world =>
        {
            var (ben, cy) = Apply(world);
            (cy.IsInWorld, cy.OnSent) = (false, null);
            world.Do(() => world.Get<PracticeWorld.Features.Teams>().OnDisconnected(cy));
            world.Wait(181);
            cy.IsInWorld = true;
            world.Ask(new C0906_tagCTeamChangeMemberState { PlayerID = ben.ID, MemberLV = 2 });
            return world.Last<HB907_tagGCRequestJoinTeam>() is null;
        }, true),
        new("a new captain who has blocked the applicant isn't asked", 30, static world =>
        {
            var (ben, cy) = Apply(world);
            world.Ask(new CB304_tagCGAddBlackList { TagID = cy.ID }, ben);
            world.Ask(new C0906_tagCTeamChangeMemberState { PlayerID = ben.ID, MemberLV = 2 });
            return world.Last<HB907_tagGCRequestJoinTeam>() is null;
        }, true),
        new("the next captain is offline", 30, static world =>
        {
            var (ben, _) = Apply(world);
            (ben.IsInWorld, ben.OnSent) = (false, null);
            return Notice(world, new C0907_tagCLeaveTeam(), world.Hero);
        }, "Friend_OffLine"),
        new("the next captain doesn't reconnect", 30, static world =>
        {
            var (ben, _) = Apply(world);
            (ben.IsInWorld, ben.OnSent) = (false, null);
            world.Do(() => world.Get<PracticeWorld.Features.Teams>().OnDisconnected(ben));
            world.Ask(new C0907_tagCLeaveTeam());
            world.Wait(181);
            return world.Last<H0212_tagNotifyCode>()?.Msg ?? "";
        }, "Friend_OffLine"),
        new("the team breaks up while somebody applies", 30, static world =>
        {
            var (ben, _) = Apply(world);
            world.Ask(new C0907_tagCLeaveTeam());
            return Notice(world, new C0907_tagCLeaveTeam(), ben);
        }, "Team_Gone"),
        new("the applicant has a team of his own when the other one breaks up", 30, static world =>
        {
            var (ben, cy) = Apply(world);
            world.Ask(new CB901_tagCGCreateTeam(), cy);
            world.Ask(new C0907_tagCLeaveTeam());
            return Notice(world, new C0907_tagCLeaveTeam(), ben);
        }, ""),
        new("others take the last places", 30, static world =>
        {
            Apply(world);
            var (dee, eve) = (world.Add("Dee"), world.Add("Eve"));
            foreach (var guest in (Hero[])[dee, eve]) world.Ask(new CB902_tagCGInvitePlayerJoinTeam { PlayerID = guest.ID });
            world.Ask(new C0903_tagCTeamReq { PlayerID = world.Hero.ID, Type = 1 }, dee);
            return Notice(world, new C0903_tagCTeamReq { PlayerID = world.Hero.ID, Type = 1 }, eve);
        }, "Team_NoRoom"));

    /// <summary>Mei has invited the hero, who invites her instead.</summary>
    [Fact]
    public void A_traveller_who_has_invited_the_hero_also_joins_his_team() => Trial.RunAll(
        new("before he answers", 30, static world => InviteMei(world, answer: null), 2),
        new("after he has refused", 30, static world => InviteMei(world, answer: 0), 2),
        new("after he couldn't accept, because he is in a team with Ben", 30, static world =>
        {
            FormTeam(world, world.Add("Ben"));
            return InviteMei(world, answer: 1);
        }, 3));

    [Fact]
    public void A_team_that_an_invitation_has_created_ends_when_all_invited_players_have_declined() => Trial.RunAll(
        new("villagers", 30, static world => InviteVillagers(world, dungeon: 0), false),
        new("others can still find a team for a dungeon", 30, static world => InviteVillagers(world, MapIds.FairyLand), true),
        new("the player has created the team himself", 30, static world => InviteVillagers(world, dungeon: 0, secondsBefore: 3), true),
        new("others are looking for it", 30, static world =>
        {
            world.Ask(new CB907_tagCGAutoMatchTeam { TagMapID = TeamMission.CURRENTMAP_MISSION });
            return InviteVillagers(world, dungeon: 0);
        }, true),
        new("somebody wants to join it", 30, static world => InviteVillagers(world, dungeon: 0, applicant: world.Add("Ben")), true));

    static object InviteVillagers(TestWorld world, uint dungeon, double secondsBefore = 0, Hero? applicant = null)
    {
        world.Ask(new CB901_tagCGCreateTeam { TagMapID = dungeon });
        world.Wait(secondsBefore);
        for (int i = 0; i < 2; i++) world.Ask(new CB902_tagCGInvitePlayerJoinTeam { PlayerID = world.Get<SimulatedPlayers>().People[i].Id });
        if (applicant is not null) world.Ask(new C0909_tagCRequestJoinTeam { PlayerID = world.Hero.ID }, applicant);
        world.Wait(3);
        return world.Get<PracticeWorld.Features.Teams>().GetTeam(world.Hero) is not null;
    }

    static object InviteMei(TestWorld world, byte? answer)
    {
        const uint mei = 9101;
        var teams = world.Get<PracticeWorld.Features.Teams>();
        world.Do(() => teams.InviteByNpc(world.Hero, Travellers.Find(mei)!, ServerTables<TeamTargetConfig>.Get(MapIds.FairyLand)!));
        if (answer is { } type) world.Ask(new C0903_tagCTeamReq { PlayerID = mei, Type = type });
        world.Ask(new CB901_tagCGCreateTeam());
        world.Ask(new CB902_tagCGInvitePlayerJoinTeam { PlayerID = mei });
        world.Wait(3);
        return teams.GetTeam(world.Hero)!.Members.Count;
    }

    /// <summary>
    /// The third visit of a day costs a ticket. Only a teammate who lacks it may be offered one. His diamonds aren't taken without asking him.
    /// </summary>
    [Fact]
    public void A_teammate_who_keeps_the_team_out_hears_what_he_lacks() => Trial.RunAll(
        new("the ticket", 60, static world => EnterWithGuest(world, visits: 2), (DungeonServer.NoTicket, true)),
        new("a visit", 60, static world => EnterWithGuest(world, visits: 3), (DungeonServer.NoVisitsLeft, false)));

    static object EnterWithGuest(TestWorld world, int visits)
    {
        var ben = world.Add("Ben", 60);
        world.Do(() =>
        {
            // A VIP can buy visits beyond the first two.
            for (int day = 0; day < 500; day++) world.Get<Vip>().GrantFullDay(ben);
            world.Get<Wallet>().Add(ben, Money.Diamonds, 9000);
        });
        world.Ask(new CA575_tagCMBuyEnterCount { FBID = MapIds.FairyLand }, ben);
        world.Do(() => { for (int i = 0; i < visits; i++) world.Get<DungeonServer>().CountVisit(ben, MapIds.FairyLand); });
        FormTeam(world, ben);
        world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.FairyLand });
        world.Ask(new CB909_tagCGTeamMemberPrepare { PrepareState = 1 }, ben);
        return (world.Sent.OfType<H0212_tagNotifyCode>().First().Msg, world.Last<HB913_tagGCEnterTeamFBFailReason>() is not null);
    }
}
