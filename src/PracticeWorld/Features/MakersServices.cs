using Newtonsoft.Json.Linq;

namespace PracticeWorld.Features;

/// <summary>What the maker's other web services say: nothing new, or yes.</summary>
sealed class MakersServices : Feature
{
    /// <summary>The last one; nobody else reads them here.</summary>
    internal WebQuestion? Report { get; private set; }

    [Page("/event_receiver"), Page("/chat_receiver")]
    string Hear(WebQuestion report)
    {
        Report = report;
        return "";
    }

    /// <summary>The caller's own address.</summary>
    [Page("/cityjson")]
    string Location(WebQuestion question) => $$"""{"cip": "{{PracticeServer.Address}}"}""";

    /// <summary>No newer client, nothing to download, and a page of news.</summary>
    [Page("/appversion/")]
    string Version(WebQuestion question)
    {
        var branch = question["branch"] is { Length: > 0 } said ? said : "0";
        return RecordReading.Write(new JObject
        {
            ["VersionCount"] = 0, ["downAsset"] = 0, ["versions"] = new JArray(),
            ["resource_url"] = new JObject { [branch] = World.Web.Home }, ["notice_flag"] = new JObject { [branch] = World.Web.Home + "/notice" },
        });
    }

    [Page("/notice")]
    string News(WebQuestion question) => """
        <!doctype html><html lang="en"><meta charset="utf-8"><title>News from the River Lands</title>
        <body style="background:#12202b;color:#f3ead7;font:18px/1.6 serif;max-width:36em;margin:3em auto;padding:0 1em">
        <h1 style="color:#d9b26a">News from the River Lands</h1>
        <p>Willow Ford is open: cross the bridge, ask the keeper for work, and mind the wolves after dark.</p>
        <p>Heron Marsh opens its gates the day after tomorrow. Stone Lantern is closed while its walls are mended.</p>
        </body></html>
        """;
}
