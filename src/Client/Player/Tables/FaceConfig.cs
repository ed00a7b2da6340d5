/// <summary>Animated emoticons in chats and titles.</summary>
public partial class FaceConfig : TableRow<FaceConfig>
{
    public string name;
    /// <summary>Number of frames. The sprites are named name_1, name_2 and so on.</summary>
    public int frameCnt;
    /// <summary>Frames per second, or 0 for the default.</summary>
    public int speed;
    public string folder;
}
