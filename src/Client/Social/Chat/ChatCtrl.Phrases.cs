using System.Text.RegularExpressions;
using Vexal.UI;

// Ready-made phrases for players who don't want to type.
public partial class ChatCtrl
{
    static readonly string[] realmRandomChats = ["DailyQuestRealmTalk1", "DailyQuestRealmTalk2"];
    static readonly string[] dungeonRandomChats = ["DailyQuestAssitmTalk1", "DailyQuestAssitmTalk2"];

    /// <summary>Phrases for achievements that require a message in a channel.</summary>
    public readonly Dictionary<ChatInfoType, List<string>> achievementRandoms = [];
    readonly Dictionary<int, List<string>> m_TaskRandomChats = [];
    readonly List<string> assistThankLanguages = [];
    /// <summary>No automatic thanks are sent if the hero's level reaches the first number, or the helper's the second.</summary>
    Int2 assistThankLevelLimit = new(150, 200);

    /// <summary>Why the chat was opened. Each reason puts a phrase into the input field.</summary>
    public bool openFromDaily, openFromFairyTask, openFromGem, needCheckAssitChat, flauntGemBind;
    public int flauntGemId;

    static List<string> SplitList(string cell) => [.. cell.Split('|', StringSplitOptions.RemoveEmptyEntries)];

    void ReadPhrases()
    {
        if (FuncConfigConfig.Get("RandomWord") is not { } row) return;
        achievementRandoms[ChatInfoType.World] = SplitList(row.Numerical1);
        achievementRandoms[ChatInfoType.Fairy] = SplitList(row.Numerical2);
        if (RecordReading.TryParse(row.Numerical3) is Newtonsoft.Json.Linq.JObject kinds)
            foreach (var (kind, words) in kinds)
                m_TaskRandomChats[Numbers.ReadOr<int>(kind)] = [.. (words ?? new Newtonsoft.Json.Linq.JArray()).Select(static word => $"{word}")];
        assistThankLanguages.AddRange(SplitList(row.Numerical4));
        if (SplitList(row.Numerical5) is [var text, var other]) assistThankLevelLimit = new(Numbers.ReadOr<int>(text), Numbers.ReadOr<int>(other));
    }

    static T? PickRandom<T>(IReadOnlyList<T>? items) => items is { Count: > 0 } ? items[Chance.Int(0, items.Count)] : default;

    /// <summary>True if the text is this phrase, with any number in its placeholder.</summary>
    static bool IsPhrase(string text, string phrase) => LanguageConfig.Get(phrase)?.content is { } words
        && Regex.IsMatch(text, "^" + Regex.Escape(words).Replace(@"\{0}", "[0-9]+") + "$");

    /// <summary>1 if the text asks the guild for help, 2 if it asks the whole server, otherwise 0.</summary>
    /// <param name="force">Checks the text even if the chat wasn't opened to ask for help.</param>
    public int IsAssitChat(string text, bool force) => !needCheckAssitChat && !force ? 0
        : Array.Exists(realmRandomChats, phrase => IsPhrase(text, phrase))
            ? 1 : Array.Exists(dungeonRandomChats, phrase => IsPhrase(text, phrase)) ? 2 : 0;

    public string GetAssitRandomChat(ChatInfoType channel) => channel switch
    {
        ChatInfoType.Fairy => Language.Get(PickRandom(realmRandomChats)!),
        ChatInfoType.World => Language.Get(PickRandom(dungeonRandomChats)!, PlayerDatas.Instance.baseData.FightPoint),
        _ => "",
    };

    public string GetTaskRandomChat(int kind) => PickRandom(m_TaskRandomChats.GetValueOrDefault(kind)) is { } words ? Language.Get(words) : "";

    /// <summary>Phrase that shows a gem in a piece of equipment. The gem is added to the message like an item from the bag.</summary>
    public string GetGemFlauntChat()
    {
        if (ItemConfig.Get(flauntGemId) is not { } gem) return "";
        itemPlaceList.Add(new(PackType.Item, new() { itemId = flauntGemId, count = 1 }));
        return Language.Get("GemLookTalk", $"[{gem.ItemName}]");
    }

    /// <summary>Sends thanks to a player who has assisted the hero.</summary>
    public void SendThank2AssistPlayer(uint playerId)
    {
        if (PlayerDatas.Instance.baseData.LV >= assistThankLevelLimit.x || PickRandom(assistThankLanguages) is not { } phrase) return;
        if (DungeonAssistModel.Instance.GetAssistPlayerInfo((int)playerId) is { } helper
            && helper.LV >= assistThankLevelLimit.y)
            return;
        SendFriendChat(Language.Get(phrase), (int)playerId);
    }
}
