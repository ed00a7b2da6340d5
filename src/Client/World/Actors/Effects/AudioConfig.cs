/// <summary>Where the sound of a number lies.</summary>
public partial class AudioConfig : TableRow<AudioConfig>
{
    public int ID;
    public string Folder, Audio;
}

// What sounds behind everything.
public partial class SoundPlayer
{
    /// <summary>In place of what played before.</summary>
    public void PlayBackGroundMusic(int audioId)
    {
        if (AudioConfig.Get(audioId) is not { } row || Packs.Load<SoundClip>("audio/" + row.Folder, row.Audio) is not { } clip) return;
        if (music is not { PlaysClip: true } || music.Clip != clip) Loop(clip);
    }
}
