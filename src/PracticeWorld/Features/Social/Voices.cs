using Newtonsoft.Json.Linq;

namespace PracticeWorld.Features;

/// <summary>Keeps the last voices for whoever wants to hear them.</summary>
sealed class Voices : Feature
{
    const int Most = 200, Longest = 100_000;

    readonly OrderedDictionary<(string Player, string Voice), string> kept = [];

    [Page("/voice/upload")]
    string Keep(WebQuestion told)
    {
        if (told["content"] is not { Length: > 0 and <= Longest } content) return "";
        if (kept.Count >= Most) kept.RemoveAt(0);
        kept[(told["playerID"], told["voiceID"])] = content;
        return "";
    }

    [Page("/voice/download")]
    string Give(WebQuestion asked) => new JObject
    {
        ["voiceID"] = asked["voiceID"], ["playerID"] = asked["playerID"],
        ["content"] = kept.GetValueOrDefault((asked["playerID"], asked["voiceID"]), ""),
    }.ToString();
}
