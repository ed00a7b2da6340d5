using Newtonsoft.Json.Linq;

namespace PracticeWorld.Features;

/// <summary>Answers the client's questions about new versions, and keeps the reward for a complete download.</summary>
sealed class Downloads : Feature
{
    sealed class DownloadReward
    {
        public bool Given;
    }

    const int DownloadRewardType = 15;

    /// <summary>Release notes of a newer client version, or null if there is none.</summary>
    public string? NewerVersionNotes { get; set; }

    [Page("/appversion/")]
    string Version(WebServiceRequest question)
    {
        var branch = question["branch"] is { Length: > 0 } said ? said : "0";
        return RecordReading.Write(new JObject
        {
            ["VersionCount"] = NewerVersionNotes is null ? 0 : 1, ["downAsset"] = World.Web.Files.Folder is null ? 0 : 1, ["versions"] = new JArray(),
            ["resource_url"] = new JObject { [branch] = World.Web.Home + "/files" }, ["notice_flag"] = new JObject { [branch] = World.Web.Home + "/notice" },
        });
    }

    /// <summary>The list of downloadable packages: three header lines, then one line for each platform.</summary>
    [Page("/packages")]
    string Packages(WebServiceRequest question) => World.Web.Files.Sign(string.Join("\r\n",
        "flag\turl\tsize\tisApk\tnotes", "text\ttext\tKiB\t1 = yes\ttext", "--",
        $"halvo\t{World.Web.Home}/files/any/game.apk\t300\t1\t{NewerVersionNotes}", $"ios\t{World.Web.Home}/notice\t0\t0\t{NewerVersionNotes}"));

    public override void OnLogin(Hero hero) => SendReward(hero);

    static void SendReward(Hero hero) =>
        hero.Send(new HA319_tagMCPackDownloadRecord { Record = hero.Saved<DownloadReward>().Given ? (byte)1 : (byte)0 });

    void Answer(Hero hero, CA504_tagCMPlayerGetReward request)
    {
        var reward = hero.Saved<DownloadReward>();
        if (request.RewardType != DownloadRewardType || reward.Given) return;
        reward.Given = true;
        SendReward(hero);
        var items = InGameDownLoad.ReadRewards(ServerTables<FuncConfigConfig>.Get("DownReward"));
        World.Get<Mail>().GiveOrMail(hero, items.Select(static item => new Gift(item.id, item.count)));
    }
}
