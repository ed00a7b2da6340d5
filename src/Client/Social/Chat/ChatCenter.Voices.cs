using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;

namespace Vexal.UI;

// Voice messages. The chat line contains the id of the recording and its recognised text. The recording itself is stored by a web service and is
// downloaded when a player plays it.
public partial class ChatCenter
{
    sealed record VoiceInfo(int playerId, long tick, float length, ChatInfoType type);

    const double DownloadRetrySeconds = 3, UploadSeconds = 10;
    const float MissingRetrySeconds = 2, MinVolume = 0.01f;
    const int MaxTenthsOfSecond = 100, MaxCachedClips = 50;

    readonly OrderedDictionary<(int Player, long Voice), SoundClip> speechDict = [];
    readonly Dictionary<(int Player, long Voice), double> requestSpeechTime = [];
    readonly List<VoiceInfo> autoPlayVoices = [];
    /// <summary>The recording that the player has clicked. It is played as soon as it has been downloaded.</summary>
    (int Player, long Voice, float Length) requestedVoice;

    public bool voicePlaying { get; private set; }

    [GeneratedRegex("[\\x00-/:-@\\[-`{-\\x7F。，；、？]")] static partial Regex PunctuationRegex { get; }

    void InitVoices() => ChatSetting.Instance.RefreshChatSetAct += RefreshChatSetAct;

    void ResetVoices()
    {
        autoPlayVoices.Clear();
        requestedVoice = default;
        if (voicePlaying) StopVoice();
    }

    void ClearAllVoice()
    {
        speechDict.Clear();
        requestSpeechTime.Clear();
    }

    static void SendVoiceRequest(string path, Action<bool, string>? result, params (string Key, string Value)[] fields)
    {
        if (OutsideServices.Get().voices is var serviceUrl && serviceUrl == "") result?.Invoke(false, "");
        else
            HttpRequest.Instance.RequestHttpPost(serviceUrl + path,
                HttpRequest.ToQuery(fields.Select(static one => KeyValuePair.Create(one.Key, one.Value))),
                HttpRequest.defaultHttpContentType, 1, result);
    }

    /// <param name="to">Id of the receiver, for private messages.</param>
    public void SetVoice(ChatInfoType channel, int to, float[] samples)
    {
        if (channel == ChatInfoType.Friend && to == 0 || channel is ChatInfoType.System or ChatInfoType.Invite or ChatInfoType.Trumpet) return;
        var (me, voice) = ((int)Hero.PlayerID, TimeUtility.ServerNow.Ticks);
        SaveSpeech(me, voice, samples);
        if (!IsChatBanned && !IsClientBan(channel))
            SendVoiceRequest("/voice/upload", static (isUploaded, _) => ShowUploadResult(isUploaded), ("voiceID", $"{voice}"), ("playerID", $"{me}"),
                ("appid", ""),
                ("content", Convert.ToBase64String(VoiceCodec.Encode(samples))));
        long tenths = Math.Min(samples.Length * 10L / VoiceSettings.frequency, MaxTenthsOfSecond);
        SpeechTranslate.Instance.ReqeustVoiceTranslate(samples, words =>
        {
            words = ChatCtrl.EscapeMarkup(words);
            // During the guild feast the text may answer a quiz question, so punctuation is removed.
            if (channel == ChatInfoType.Fairy && Hero.MapID == FeastMap) words = PunctuationRegex.Replace(words, "");
            var line = $"<v={voice}_{tenths}>{DirtyWordConfig.IsDirtWord(words, '*')}";
            ChatCtrl.Inst.SendWithMarkup(channel, line, channel == ChatInfoType.Friend ? new(to) : null);
        });
    }

    /// <summary>Shows whether the upload has succeeded. Without it nobody can hear the recording.</summary>
    static void ShowUploadResult(bool isUploaded) => SysNotifyMgr.Instance.ShowTip(isUploaded ? "VoiceSendSuccess" : "VoiceSendFail");

    SoundClip SaveSpeech(int player, long voice, float[] samples)
    {
        var clip = new SoundClip("Sound", samples.Length, 1, VoiceSettings.frequency);
        clip.Write(samples);
        // Limits the memory use. Older recordings are downloaded again if needed.
        if (speechDict.Count >= MaxCachedClips) speechDict.RemoveAt(0);
        return speechDict[(player, voice)] = clip;
    }

    public void PlaySpeech(int player, long voice, float seconds)
    {
        if (speechDict.TryGetValue((player, voice), out var clip)) { PlaySpeech(clip, seconds); return; }
        if (requestSpeechTime.TryGetValue((player, voice), out double lastRequestTime) && Clocks.ExactReal - lastRequestTime < DownloadRetrySeconds)
            return;
        requestSpeechTime[(player, voice)] = Clocks.ExactReal;
        requestedVoice = (player, voice, seconds);
        DownloadSpeech(player, voice);
    }

    /// <summary>The game is muted while a recording plays.</summary>
    void PlaySpeech(SoundClip clip, float seconds)
    {
        (requestedVoice, voicePlaying, SoundPlayer.Instance.mute) = (default, true, true);
        TimeMgr.Instance.Register(TimeMgr.SyntonyType.Audio, MathF.Max(1, seconds), () =>
        {
            StopVoice();
            AutoPlayVoice();
        });
        SoundPlayer.Instance.PlayAudio(clip);
    }

    void StopVoice()
    {
        TimeMgr.Instance.UnRegister(TimeMgr.SyntonyType.Audio);
        voicePlaying = SoundPlayer.Instance.mute = false;
    }

    void DownloadSpeech(int player, long voice) => SendVoiceRequest("/voice/download", (ok, answer) =>
    {
        if (!ok)
        {
            // The recordings behind it wait, so it is tried again for some seconds.
            if (IsNextToPlay(player, voice)) OnVoiceMissing(player, voice);
            return;
        }
        try
        {
            if (RecordReading.TryParse(answer) is JObject reply && (string?)reply["content"] is { Length: > 0 } content)
                SamplesDecodecComplete(player, voice, VoiceCodec.Decode(Convert.FromBase64String(content)));
            else OnVoiceMissing(player, voice);
        }
        // The data comes from another player and may be invalid.
        catch (Exception failure)
            when (failure is FormatException or InvalidDataException or IOException or Concentus.OpusException or ArgumentException)
        {
            DebugEx.LogError(failure.Message);
            // A damaged recording must not block the next ones.
            autoPlayVoices.RemoveAll(one => (one.playerId, one.tick) == (player, voice));
            AutoPlayVoice();
        }
    }, ("voiceID", $"{voice}"), ("playerID", $"{player}"), ("appid", ""), ("content", ""));

    void SamplesDecodecComplete(int player, long voice, float[] samples)
    {
        var clip = SaveSpeech(player, voice, samples);
        if ((requestedVoice.Player, requestedVoice.Voice) != (player, voice)) { AutoPlayVoice(); return; }
        autoPlayVoices.RemoveAll(one => (one.playerId, one.tick) == (player, voice));
        PlaySpeech(clip, requestedVoice.Length);
    }

    bool IsNextToPlay(int player, long voice) => autoPlayVoices is [var first, ..] && (first.playerId, first.tick) == (player, voice);

    /// <summary>Handles a recording that the service doesn't have. If it is only some seconds old, the speaker may still be uploading it.</summary>
    void OnVoiceMissing(int player, long voice)
    {
        double age = (TimeUtility.ServerNow.Ticks - voice) / (double)TimeSpan.TicksPerSecond;
        bool isNextToPlay = IsNextToPlay(player, voice);
        if (age is >= 0 and < UploadSeconds)
        {
            if (isNextToPlay) TimeMgr.Instance.Register(TimeMgr.SyntonyType.AutoPlayVoice, MissingRetrySeconds, AutoPlayVoice);
            else if ((requestedVoice.Player, requestedVoice.Voice) == (player, voice))
                TimeMgr.Instance.Register(TimeMgr.SyntonyType.AutoPlayVoice, MissingRetrySeconds, () => DownloadSpeech(player, voice));
            return;
        }
        if (isNextToPlay) autoPlayVoices.RemoveAt(0); else SysNotifyMgr.Instance.ShowTip("VoiceOutTime");
        AutoPlayVoice();
    }

    public void CheckAutoPlayVoice(ChatUeseData line)
    {
        if (!serverInited || !line.IsSound || line.player == Hero.PlayerID || SystemSetting.GetSoundVolume() <= MinVolume
            || !ChatSetting.Instance.GetAutoPlayVoice(line.type, DeviceFacts.Reach)
            || autoPlayVoices.Exists(one => (one.playerId, one.tick) == (line.player, line.soundTick))) return;
        autoPlayVoices.Add(new(line.player, line.soundTick, line.soundLength, line.type));
        AutoPlayVoice();
    }

    void AutoPlayVoice()
    {
        // After a loss of the network the waiting recordings are outdated.
        if (DeviceFacts.Reach == Reachability.None) autoPlayVoices.Clear();
        if (voicePlaying || autoPlayVoices is not [var next, ..] || Windows.IsOpen<LoadingWin>()
            || StageLoad.Instance.currentStage is not DungeonStage)
            return;
        if (!speechDict.TryGetValue((next.playerId, next.tick), out var clip)) { DownloadSpeech(next.playerId, next.tick); return; }
        autoPlayVoices.RemoveAt(0);
        PlaySpeech(clip, next.length);
    }

    void RefreshChatSetAct(ChatBoolType choice, bool on) =>
        autoPlayVoices.RemoveAll(static one => !ChatSetting.Instance.GetAutoPlayVoice(one.type, Reachability.Local)
            && !ChatSetting.Instance.GetAutoPlayVoice(one.type, Reachability.Mobile));
}
