using Newtonsoft.Json.Linq;

namespace PracticeWorld.Features;

/// <summary>Stores the last voice messages in memory.</summary>
sealed class VoiceMessages : Feature
{
    const int MaxMessages = 200, MaxContentLength = 100_000;

    readonly OrderedDictionary<(string Player, string Voice), string> messages = [];

    [Page("/voice/upload")]
    string Upload(WebServiceRequest request)
    {
        if (request["content"] is not { Length: > 0 and <= MaxContentLength } content) return "";
        if (messages.Count >= MaxMessages) messages.RemoveAt(0);
        messages[(request["playerID"], request["voiceID"])] = content;
        return "";
    }

    [Page("/voice/download")]
    string Download(WebServiceRequest asked) => new JObject
    {
        ["voiceID"] = asked["voiceID"], ["playerID"] = asked["playerID"],
        ["content"] = messages.GetValueOrDefault((asked["playerID"], asked["voiceID"]), ""),
    }.ToString();
}
