/// <summary>Little moving pictures in chats and titles.</summary>
public partial class FaceConfig : TableRow<FaceConfig>
{
    public string name;
    /// <summary>The pictures are called name_1 and so on, up to this number.</summary>
    public int frameCnt;
    /// <summary>Pictures a second; 0 for the usual.</summary>
    public int speed;
    public string folder;
}
