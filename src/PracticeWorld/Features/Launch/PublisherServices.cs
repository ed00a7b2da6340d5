namespace PracticeWorld.Features;

/// <summary>Small web services of the publisher. The client only needs an answer from them.</summary>
sealed class PublisherServices : Feature
{
    /// <summary>The last report that the client has sent, for tests.</summary>
    internal WebServiceRequest? Report { get; private set; }

    [Page("/event_receiver"), Page("/chat_receiver")]
    string ReceiveReport(WebServiceRequest report)
    {
        Report = report;
        return "";
    }

    /// <summary>Returns the caller's IP address.</summary>
    [Page("/cityjson")]
    string Location(WebServiceRequest question) => $$"""{"cip": "{{PracticeServer.Address}}"}""";

    [Page("/notice")]
    string News(WebServiceRequest question) => """
        <!doctype html><html lang="en"><meta charset="utf-8"><title>News from the River Lands</title>
        <body style="background:#12202b;color:#f3ead7;font:18px/1.6 serif;max-width:36em;margin:3em auto;padding:0 1em">
        <h1 style="color:#d9b26a">News from the River Lands</h1>
        <p>Willow Ford is open: cross the bridge, ask the keeper for work, and mind the wolves after dark.</p>
        <p>Heron Marsh opens its gates the day after tomorrow. Stone Lantern is closed while its walls are mended.</p>
        </body></html>
        """;
}
