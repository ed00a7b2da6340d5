/// <summary>What people say, and what quests ask for.</summary>
public partial class TASKINFOConfig : TableRow<TASKINFOConfig>
{
    public string code, show_writing;
}
