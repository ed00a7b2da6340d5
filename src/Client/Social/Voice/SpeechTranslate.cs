using Newtonsoft.Json.Linq;

namespace Vexal.UI;

/// <summary>Speech recognition by a web service. Without the service, or if it recognises nothing, the voice message has no text.</summary>
public class SpeechTranslate : Singleton<SpeechTranslate>
{
    const string CallerId = "336878227", SuccessMessage = "success.";

    string token = "";

    static OutsideServices Services => OutsideServices.Get();

    /// <summary>Requests the token that later requests need. Called once, at the end of the start.</summary>
    public void RequestGetToken() => RequestToken(static () => { });

    /// <param name="onAnswer">Always called. If the request fails, the token stays empty.</param>
    void RequestToken(Action onAnswer)
    {
        if (Services.speech == "")
        {
            onAnswer();
            return;
        }
        HttpRequest.Instance.RequestServiceSecurely(Services.speech, "/oauth/2.0/token", (ok, answer) =>
        {
            token = ok && RecordReading.TryParse(answer) is JObject reply ? (string?)reply["access_token"] ?? "" : "";
            onAnswer();
        }, ("grant_type", "client_credentials"), ("client_id", Services.speechKey), ("client_secret", Services.speechSecret));
    }

    public void ReqeustVoiceTranslate(float[] samples, Action<string> result)
    {
        if (token != "") SendAudio(samples, result);
        else RequestToken(() => { if (token != "") SendAudio(samples, result); else result(""); });
    }

    void SendAudio(float[] samples, Action<string> result)
    {
        var sound = AudioCompress(samples);
        var request = new JObject
        {
            ["format"] = "wav", ["rate"] = VoiceSettings.frequency, ["channel"] = 1, ["token"] = token, ["cuid"] = CallerId, ["len"] = sound.Length,
            ["speech"] = Convert.ToBase64String(sound),
        };
        HttpRequest.Instance.RequestHttpPost(Services.speech + "/server_api", request.ToString(Newtonsoft.Json.Formatting.None),
            HttpRequest.jsonHttpContentType, 1, (ok, answer) =>
            result(ok && RecordReading.TryParse(answer) is JObject reply && (string?)reply["err_msg"] == SuccessMessage
                && reply["result"] is JArray { Count: > 0 } words
                ? $"{words[0]}".TrimEnd('，') : ""));
    }

    /// <summary>Converts samples to 16 bits, little-endian.</summary>
    internal static byte[] AudioCompress(float[] samples)
    {
        var sound = new byte[samples.Length * 2];
        for (int i = 0; i < samples.Length; i++)
            BitConverter.TryWriteBytes(sound.AsSpan(i * 2), (short)(Math.Clamp(samples[i], -1, 1) * short.MaxValue));
        return sound;
    }
}
