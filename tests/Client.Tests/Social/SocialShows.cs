using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests;

/// <summary>The hero leads a team of two, and another player asks to join.</summary>
abstract class TeamShow : WindowShow
{
    protected const uint Mei = 9101, Grove = 31080;

    protected static TeamModel Model => TeamModel.Instance;

    protected void Gather()
    {
        if (!Model.myTeam.inTeam) Model.RequestCreateTeam((int)Grove, 0, 1, 100);
        Player.Sees(() => Model.myTeam.inTeam, 5);
        Model.RequestInviteJoinTeam((int)Mei);
        Player.Sees(() => Model.myTeam.memberCount > 1, 8);
    }

    protected static void ReceiveRequest() =>
        PackageRegedit.Distribute(new HB907_tagGCRequestJoinTeam { PlayerID = 9102, Name = "Old Tanuki Bao", LV = 28, Job = 2, RealmLV = 2 });
}

sealed class MyTeamWinShow : TeamShow
{
    public override void Ready()
    {
        Gather();
        ReceiveRequest();
        WindowCenter.Instance.windowAfterCloseEvent += Part;
    }

    /// <summary>The list of teams is shown only to heroes without a team, so this one leaves his.</summary>
    static void Part(Window window)
    {
        if (window is not MyTeamWin) return;
        WindowCenter.Instance.windowAfterCloseEvent -= Part;
        Model.RequestExitTeam();
        PackageRegedit.Distribute(new H0905_tagTeamClear());
    }
}
sealed class TeamListWinShow : TeamShow
{
    public override void Ready()
    {
        if (Model.myTeam.inTeam) Model.RequestExitTeam();
        Player.Sees(static () => !Model.myTeam.inTeam, 5);
        Model.currentMission = new((int)Grove, 0);
        Model.RequestQueryTeamList();
        Player.Sees(static () => Model.theirTeams.Count > 0, 5);
    }
}
sealed class TeamPrepareWinShow : TeamShow
{
    public override void Open(string window)
    {
        Gather();
        PackageRegedit.Distribute(new HB911_tagGCTeamEnterFBPrepare { TagMapID = Grove,
            MemStateList = [new() { PlayerID = PlayerDatas.Instance.PlayerId, PrepareState = 1 }, new() { PlayerID = Mei }] });
    }
}
sealed class TeamApplicationWinShow : TeamShow { public override void Open(string window) { ReceiveRequest(); WindowCenter.Instance.Open(window); } }
sealed class TeamInvitationWinShow : WindowShow
{
    public override void Open(string window)
    {
        PackageRegedit.Distribute(new HB901_tagGCInviteJoinTeamInfo { PlayerID = 9102, Name = "Old Tanuki Bao", LV = 28, Job = 2, JobLevel = 1,
            RealmLV = 2, TagMapID = 31080 });
        PackageRegedit.Distribute(new HB901_tagGCInviteJoinTeamInfo { PlayerID = 9105, Name = "Lan the Quick", LV = 31, Job = 1, JobLevel = 1,
            RealmLV = 3, TagMapID = 1 });
        base.Open(window);
    }
}
sealed class TeamInviteWinShow : WindowShow
{
    public override void Open(string window)
    {
        TeamModel.Instance.InvitePlayers(TeamInviteType.NearBy);
        Player.Sees(static () => TeamModel.Instance.invites.Count > 0, 5);
        base.Open(window);
    }
}
/// <summary>The first two visits to the grove today were free; the next one needs a ticket.</summary>
sealed class TeamDungeonTicketLackWinShow : WindowShow
{
    public override void Open(string window)
    {
        DungeonModel.Instance.UpdateRecords([new HA320_tagMCPlayerFBInfoData.tagMCFBInfo { FBID = MapIds.FairyLand, EnterCnt = 2 }]);
        base.Open(window);
    }
}

/// <summary>Some mails, one of them with items.</summary>
sealed class MailWinShow : WindowShow
{
    public override void Ready()
    {
        Player.World.RunAndWait(() =>
        {
            var (post, hero) = (Player.World.Get<Mail>(), Player.World.Heroes.First());
            post.Send(hero, "SecondTry", [new(3025, 2)]);
            post.Send(hero, "FirstKill_First", [new(3005, 5), new(3025, 2), new(2100, 400)]);
        });
        Player.Sees(static () => MailAllModel.Instance.GetTimeOrderMaillist().Count > 1, 5);
    }
}

/// <summary>An empty window for scripts.</summary>
sealed class TeammateInteractionWinShow : WindowShow { public override bool HasNothingToRead => true; }
