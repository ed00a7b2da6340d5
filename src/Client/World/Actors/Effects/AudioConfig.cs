/// <summary>Where the sound of a number lies.</summary>
public partial class AudioConfig : TableRow<AudioConfig>
{
    public int ID;
    public string Folder, Audio;
}
