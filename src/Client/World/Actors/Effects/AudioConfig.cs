/// <summary>Asset folder and file name of each sound.</summary>
public partial class AudioConfig : TableRow<AudioConfig>
{
    public int ID;
    public string Folder, Audio;
}
