/// <summary>Who receives the hero in an adventure, and what is said: by the kind of adventure and how far the hero has come with it.</summary>
public partial class AdventureDialogueConfig : TableRow<AdventureDialogueConfig>, IConfigPostProcess
{
    const int GradesOfKind = 1000;

    public int id;
    /// <summary>1 level, 2 realm, 3 strength, 4 luck.</summary>
    public int type;
    /// <summary>0 for a hero who is not far enough.</summary>
    public int gear;
    public int npcId;
    public string[] dialogues;
    /// <summary>0 he speaks, 1 the hero.</summary>
    public int[] speakType;

    static readonly Dictionary<int, AdventureDialogueConfig> adventureDialogues = [];

    public void OnConfigParseCompleted()
    {
        if (!adventureDialogues.TryAdd(type * GradesOfKind + gear, this)) LogBook.Error("AdventureDialogue: {0} is there twice", id);
    }
    public static AdventureDialogueConfig? Get(int type, int gear) => adventureDialogues.GetValueOrDefault(type * GradesOfKind + gear);
}
