using Vexal.UI;
using Channel = SDKUtility.E_ChannelPlatform;

namespace Client.Tests.Login;

public class AccountRecordTests
{
    static void Enter(Channel channel)
    {
        SDKUtility.Instance.ChannelPlatform = channel;
        SDKUtility.Instance.BuildHalvoInfo(Newtonsoft.Json.Linq.JObject.Parse("""
            {"account":"ann","token":"TOK","token_expire":"99","account_id":"12","game_id":7,"timeStamp":"55","session_id":"SES","userName":"Änne"}
            """));
        (SDKUtility.Wend_SpID, SDKUtility.Wend_AppID, SDKUtility.ThirdPartAppID, SDKUtility.ThirdPartVersion) = ("wsp", "wapp", "tapp", "tver");
    }

    [Fact]
    public void Each_publisher_gets_the_login_data_it_needs() => Fresh.Run(static () =>
    {
        _ = new HeadlessHost();
        var version = VersionConfig.Get();
        (version.versionAuthority, version.buildIndex) = (VersionAuthority.Release, 8);
        var login = LoginModel.Instance;
        foreach (var (channel, text) in ((Channel, string)[])
        [
            (Channel.Halvo, ""), (Channel.Kz, ""), (Channel.Xq, "|SES"), (Channel.Brel, "|TOK"), (Channel.Wend, "|wsp|wapp|12"), (Channel.Orna, ""),
            (Channel.Zf, "|tapp|tver"),
            (Channel.Ostra, "|tapp|TOK"), (Channel.Tez, "|tapp"), (Channel.Tumbra, "|TOK|Änne"), (Channel.Morlet, "|SES|7"), ((Channel)12, ""),
        ])
        {
            Enter(channel);
            login.sdkLoginResult = SDKUtility.Instance.HalvoInfo;
            var record = login.Get0101SendPackage(new() { Version = 3 });
            Assert.Equal($"{version.SpID}|{text}|{version.version}_8", record.Extra);
            Assert.Equal(((int)channel % 12, "ann", channel == Channel.Ostra ? "" : "TOK", channel == Channel.Xq ? "55" : "99", 3u),
                (record.IDType, record.AccID, record.Password, record.TokenExpire, record.Version));
            record.WriteToBytes();
            var read = new C0101_tagCPlayerLogin();
            read.ReadFromBytes(record.ToPlainBytes());
            Assert.Equal(record.Extra, read.Extra);
        }
    });

    [Theory]
    [InlineData("1", "", 1)]
    [InlineData("2", "110101199003074514", 1)]
    [InlineData("2", "110101202003074514", 0)]
    [InlineData("2", "11010119900307451", 1)]
    [InlineData("2", "", 0)]
    [InlineData("0", "110101199003074514", 0)]
    public void Only_players_with_a_proven_age_count_as_adults(string type, string card, byte adult)
    {
        _ = new HeadlessHost();
        var login = new LoginModel();
        login.OnGetIDAuthenticationInfo(new() { type = type, card_id = card });
        VersionConfig.Get().versionAuthority = VersionAuthority.Release;
        try { Assert.Equal(adult, login.Get0101SendPackage(new()).Adult); }
        finally { VersionConfig.Get().versionAuthority = VersionAuthority.InterTest; }
    }

    // The connection breaks after the hero was created, before his record arrived. The next login brings the same record.
    [Fact]
    public void Only_the_record_of_a_new_hero_enters_the_world() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ann").Hero =
            new() { ID = 7, Name = "Ann", Job = 1, MapID = 10010, X = 150, Y = 134 });
        PackageRegedit.Distribute(new H0132_tagCreateRoleSucess { PlayerID = 7 });
        player.TypeAccount();
        player.Until(GameNetSystem.NetState.CreateOrSelectRole);
        Assert.False(player.Sees(() => Sent.Commands.Contains("0108"), 1));
    });
}
