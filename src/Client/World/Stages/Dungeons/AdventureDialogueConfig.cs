/// <summary>Dialogues of the hazy region's adventures, by type of adventure and by the part of its story.</summary>
public partial class AdventureDialogueConfig : TableRow<AdventureDialogueConfig>, IConfigPostProcess
{
    const int TypeFactor = 1000;

    public int id;
    /// <summary>What the hero is checked for: 1 level, 2 realm, 3 power, 4 luck.</summary>
    public int type;
    /// <summary>Part of the story; 0 if the hero doesn't meet the condition yet.</summary>
    public int gear;
    public int npcId;
    public string[] dialogues;
    /// <summary>Speaker of each page: 0 the NPC, 1 the hero.</summary>
    public int[] speakType;

    static readonly Dictionary<int, AdventureDialogueConfig> adventureDialogues = [];

    public void OnConfigParseCompleted()
    {
        if (!adventureDialogues.TryAdd(type * TypeFactor + gear, this)) LogBook.Error("AdventureDialogue: {0} is there twice", id);
    }
    public static AdventureDialogueConfig? Get(int type, int gear) => adventureDialogues.GetValueOrDefault(type * TypeFactor + gear);
}
