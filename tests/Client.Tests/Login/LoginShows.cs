using Vexal.UI;

namespace Client.Tests.Login;

/// <summary>The list of servers has arrived: one of each state.</summary>
abstract class ServersShow : BeforeGameShow
{
    public override void Open(string window)
    {
        ServerListCenter.Instance.SetServerlistCommon(new()
        {
            common = [new() { group_title = "River Lands", group_list =
            [
                new() { region_flag = 5, name = "Heron Bridge", running_status = ServerData.NotOpen, start_date = Clocks.Now.AddDays(2) },
                new() { region_flag = 4, name = "Willow Ford", running_status = 1, job = "2", roleid = "Lin Yue", level = 37, is_recommend = 1 },
                new() { region_flag = 3, name = "Salt Gate", running_status = 2 }, new() { region_flag = 2, name = "Red Hill", running_status = 3 },
                new() { region_flag = 1, name = "Clear Bell", running_status = ServerData.Down },
            ] }],
        });
        ServerListCenter.Instance.currentServerGroup = "River Lands";
        if (ServerListCenter.Instance.TryGetServerGroup("River Lands", out var group))
            ServerListCenter.Instance.currentServer = group!.group_list![1];
        base.Open(window);
    }
}

abstract class BeforeGameShow : WindowShow
{
    public override bool IsBeforeGame => true;
    // The texts of the login fade in.
    public override void Ready() => Player.Play.Wait(2);
}

sealed class ServerListWinShow : ServersShow;
sealed class LoginWinShow : ServersShow;
sealed class BanShuLoginWinShow : ServersShow;
sealed class AssetUpdateConfirmWinShow : BeforeGameShow;
sealed class DownLoadWinShow : BeforeGameShow;
sealed class VersionUpdateWinShow : BeforeGameShow;
sealed class CreateRoleWinShow : BeforeGameShow
{
    public override void Open(string window)
    {
        CreateRoleManager.Instance.selectedJob.value = 1;
        base.Open(window);
    }
}
sealed class SelectRoleWinShow : BeforeGameShow;
sealed class LaunchBackGroundWinShow : BeforeGameShow { public override bool HasNothingToRead => true; }

/// <summary>All files are there, so that nothing is left to download.</summary>
sealed class InGameDownLoadWinShow : WindowShow { public override string? ReasonNotShown => "everything has been downloaded"; }

sealed class SetFreeTimeWinShow : WindowShow { public override void Open(string window) => SetFreeTimeWin.SetTitleName(1, 23, 0); }
