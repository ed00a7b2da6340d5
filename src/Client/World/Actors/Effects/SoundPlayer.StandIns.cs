public partial class SoundPlayer
{
    /// <summary>Somebody speaks; the one before falls silent.</summary>
    [StandIn("voices")] public void PlayNpcAudio(int audioId) => PlayUIAudio(audioId);
}
