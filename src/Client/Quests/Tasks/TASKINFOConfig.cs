/// <summary>Texts of dialogues and quests.</summary>
public partial class TASKINFOConfig : TableRow<TASKINFOConfig>
{
    public string code, show_writing;
}
