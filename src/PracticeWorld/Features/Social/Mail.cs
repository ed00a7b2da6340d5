namespace PracticeWorld.Features;

/// <summary>An item that a hero gets, and how many of it.</summary>
public readonly record struct Gift(int Item, int Count = 1)
{
    public static IEnumerable<Gift> FromItems(IEnumerable<Item>? things) => (things ?? []).Select(static one => new Gift(one.id, one.count));
    public static IEnumerable<Gift> FromItems(IEnumerable<int[]> pairs) => pairs.Select(static one => new Gift(one[0], one.Length > 1 ? one[1] : 1));
}

/// <summary>
/// Mail with items. Features give rewards with <see cref="GiveOrMail"/>: items that don't fit into the bag are sent by mail, so nothing is lost.
/// </summary>
public sealed class Mail : Feature
{
    const byte Done = 1, Refused = 0;
    /// <summary>Maximum number of mails. If there are more, the oldest ones without items are deleted.</summary>
    const int MaxMails = 100;
    /// <summary>The client shows at most this many items in one mail.</summary>
    const int MaxItemsPerMail = 5;
    const string BagFullTemplate = "BagFull", UnclaimedTemplate = "SecondTry";

    internal sealed class Letter
    {
        public string Guid = System.Guid.NewGuid().ToString("N"), Text = "";
        public DateTime Written = Clocks.Device;
        public bool Read;
        public List<ItemStack> Things = [];
        public uint Diamonds, BoundDiamonds, Copper;

        [System.Text.Json.Serialization.JsonIgnore] public bool HasAttachments => Things.Count > 0 || Diamonds + BoundDiamonds + Copper > 0;
    }

    internal sealed class Mailbox { public List<Letter> Letters = []; }

    /// <summary>Senders by the beginning of the template's name. All other mails are from Yue.</summary>
    static readonly (string Begins, string Sender)[] senders =
    [
        ("Family_", "Sender_Guild"), ("Auction_", "Sender_Bai"), ("Practice_", "Sender_Bai"), ("Plan_Missed", "Sender_Bai"),
        ("Feast_Boots", "Sender_Keeper"), ("Feast_Lights", "Sender_Ding"), ("Feast_Cup", "Sender_Cha"), ("Feast_Supper", "Sender_Dolma"),
        ("Kettle_", "Sender_Hua"), ("Draw_Full", "Sender_Lao"), ("Welcome", "Sender_Keeper"), ("Story_Wen", "Sender_Wen"),
        ("Relics_Cushion", "Sender_Mei"), ("Relics_House", "Sender_Bai"), ("Relics_Verb", "Sender_Keeper"),
        ("League_GiftLeft", "Sender_Yue"), ("League_Gift", "Sender_Guild"),
    ];

    internal static string GetSender(string template) => senders.FirstOrDefault(one => template.StartsWith(one.Begins)).Sender ?? "Sender_Yue";

    public override void OnLogin(Hero hero) { if (hero.Saved<Mailbox>().Letters is { Count: > 0 } letters) SendMails(hero, letters); }

    /// <summary>Adds rewards to the bag, and mails those that don't fit.</summary>
    public void GiveOrMail(Hero hero, IEnumerable<Gift> things, string template = BagFullTemplate)
    {
        var rest = things.Where(one => one.Count > 0 && !World.Get<Packs>().TryAdd(hero, one.Item, one.Count)).ToArray();
        if (rest.Length == 0 || template == BagFullTemplate && TryAddToLastMail(hero, rest, BagFullTemplate)) return;
        Send(hero, template, rest);
        if (template == BagFullTemplate) Notices.Send(hero, "Post_Follows");
    }

    /// <summary>Mails rewards that the player has earned but not claimed.</summary>
    internal void MailLeftItems(Hero hero, Gift[] left) { if (left.Length > 0 && !TryAddToLastMail(hero, left, UnclaimedTemplate)) Send(hero, UnclaimedTemplate, left); }

    /// <summary>Adds items to the last mail for the same reason if it has room. Mails with unclaimed rewards stay separate for each day.</summary>
    static bool TryAddToLastMail(Hero hero, Gift[] things, string template)
    {
        if (hero.Saved<Mailbox>().Letters.FindLast(one => one.HasAttachments && one.Text.Contains($">{template}<")) is not { } last) return false;
        ItemStack[] all = [.. GroupItems(last.Things.Select(static one => new Gift(one.Item, one.Count))
            .Concat(things.Where(static one => !IsMoney(one))))];
        if (all.Length > MaxItemsPerMail || template == UnclaimedTemplate && last.Written.Date != Clocks.Device.Date) return false;
        (last.Things, last.Read) = ([.. all], false);
        foreach (var coins in things) TryAddMoney(last, coins);
        SendMails(hero, [last]);
        return true;
    }

    public void GiveOrMail(Hero hero, int item, int count = 1) => GiveOrMail(hero, [new(item, count)]);

    /// <summary>Gives a hero his reward for a boss. If he is no longer there, he gets it by mail.</summary>
    internal void GiveBossReward(Hero hero, bool isThere, int beast, IEnumerable<Gift> things)
    {
        Gift[] all = [.. things];
        if (isThere) GiveOrMail(hero, all);
        else if (all.Length > 0) Send(hero, "Hunt_Share", all, hero.Name,
            UIHelper.GetNameInSentence(ServerTables<NPCConfig>.Get(beast)?.charName));
    }

    /// <summary>
    /// Sends a mail from a template of the table Mail, also to offline heroes. The words replace "{0}" one after the other; if there are none,
    /// the hero's name is used.
    /// </summary>
    public void Send(Hero hero, string template, IEnumerable<Gift>? things = null, params string[] words) =>
        AddMail(hero, CreateFromTemplate(hero, template, words), things);

    /// <summary>Sends one item with all its own data, for example its upgrades.</summary>
    internal void SendItem(Hero hero, string template, ItemStack thing, params string[] words) => SendItems(hero, template, [thing], [], words);

    /// <summary>Sends items with their own data, and new items, in one mail.</summary>
    internal void SendItems(Hero hero, string template, ItemStack[] things, Gift[] more, params string[] words) =>
        AddMail(hero, CreateFromTemplate(hero, template, words), [.. things, .. GroupItems(more)]);

    static Letter CreateFromTemplate(Hero hero, string template, string[] words) =>
        new() { Text = $"{GetSender(template)}<$_$><MailTemplate>{template}</MailTemplate>{FormatWords(hero, template, words)}" };

    /// <summary>Sends a mail with a text of its own instead of a template.</summary>
    public void Write(Hero hero, string sender, string title, string text, IEnumerable<Gift>? things = null) =>
        AddMail(hero, new() { Text = $"{sender}<$_$>{title}<$_$>{text}" }, things);

    /// <summary>The words for the template as a quoted list. Characters that the client uses to split the list are replaced.</summary>
    static string FormatWords(Hero hero, string template, string[] words)
    {
        int places = (ServerTables<MailConfig>.Get(template)?.Content.Split("{0}").Length ?? 2) - 1;
        var all = Enumerable.Range(0, Math.Max(1, places)).Select(i => i < words.Length ? words[i] : hero.Name);
        return $"[{string.Join(',', all.Select(static word => $"'{RemoveSeparators(word)}'"))}]";
    }

    static string RemoveSeparators(string word) =>
        string.Concat(word.Select(static one => one switch { ',' => '·', '\'' => '’', '<' or '>' or '\n' => ' ', _ => one }));

    void AddMail(Hero hero, Letter letter, IEnumerable<Gift>? things) =>
        AddMail(hero, letter, [.. GroupItems((things ?? []).Where(thing => !TryAddMoney(letter, thing)))]);

    void AddMail(Hero hero, Letter letter, ItemStack[] things)
    {
        ItemStack[][] parts = [.. things.Chunk(MaxItemsPerMail)];
        letter.Things = [.. parts.FirstOrDefault() ?? []];
        foreach (var part in parts.Skip(1).Select(some => new Letter { Text = letter.Text, Things = [.. some] }).Prepend(letter))
        {
            hero.Saved<Mailbox>().Letters.Add(part);
            SendMails(hero, [part]);
        }
        while (hero.Saved<Mailbox>().Letters is { Count: > MaxMails } all && all.Find(static one => !one.HasAttachments) is { } oldest)
            Remove(hero, oldest);
    }

    static bool IsMoney(Gift thing) => Wallet.GetCurrency(thing.Item) is Money.Diamonds or Money.BoundDiamonds or Money.Copper;

    static bool TryAddMoney(Letter letter, Gift thing)
    {
        switch (Wallet.GetCurrency(thing.Item))
        {
            case Money.Diamonds: letter.Diamonds += (uint)thing.Count; return true;
            case Money.BoundDiamonds: letter.BoundDiamonds += (uint)thing.Count; return true;
            case Money.Copper: letter.Copper += (uint)thing.Count; return true;
            default: return false;
        }
    }

    static IEnumerable<ItemStack> GroupItems(IEnumerable<Gift> things) =>
        things.GroupBy(static one => one.Item).SelectMany(static same => SplitIntoStacks(new(same.Key, same.Sum(static one => one.Count))));

    static IEnumerable<ItemStack> SplitIntoStacks(Gift thing)
    {
        if (ServerTables<ItemConfig>.Get(thing.Item) is not { } row) yield break;
        int most = Math.Max(1, row.PackCount);
        for (int left = thing.Count; left > 0; left -= most) yield return new() { Item = thing.Item, Count = Math.Min(left, most) };
    }

    static void SendMails(Hero hero, IEnumerable<Letter> letters)
    {
        foreach (var some in letters.Chunk(50)) hero.Send(new HA9A1_tagGCQueryCompensationResult { PackList = [.. some.Select(ToRecord)] });
    }

    static HA9A1_tagGCQueryCompensationResult.tagGCCompensationPack ToRecord(Letter letter) => new()
    {
        GUID = letter.Guid, CreateTime = $"{letter.Written:yyyy-MM-dd HH:mm:ss}", Text = letter.Text, IsRead = (byte)(letter.Read ? 1 : 0),
        Gold = letter.Diamonds, GoldPaper = letter.BoundDiamonds, Silver = letter.Copper,
        Items = [.. letter.Things.Select(static one => new HA9A1_tagGCQueryCompensationResult.tagGCCompensationItem
        {
            ItemID = (uint)one.Item, Count = (uint)one.Count, IsBind = (byte)(one.Auctioned ? 1 : 0), UserData = one.Data,
        })],
    };

    static Letter? Find(Hero hero, string guid) => hero.Saved<Mailbox>().Letters.Find(one => one.Guid == guid.TrimEnd('\0'));

    static void Remove(Hero hero, Letter letter)
    {
        hero.Saved<Mailbox>().Letters.Remove(letter);
        hero.Send(new HA9AA_tagGCDelCompensationResult { GUID = letter.Guid, Result = Done });
    }

    static Letter? FindWithItem(Hero hero, int item) =>
        hero.Saved<Mailbox>().Letters.Find(letter => letter.Things.Exists(thing => thing.Item == item));
    internal static bool HasItem(Hero hero, int item) => FindWithItem(hero, item) is not null;

    /// <summary>Removes one item from a mail that still has it. Returns false if there is none.</summary>
    internal static bool TakeItem(Hero hero, int item)
    {
        if (FindWithItem(hero, item) is not { } letter) return false;
        var stack = letter.Things.Find(thing => thing.Item == item)!;
        if (--stack.Count == 0) letter.Things.Remove(stack);
        SendMails(hero, [letter]);
        return true;
    }

    /// <summary>Takes all items of a mail, or none if there isn't enough room. The text stays until the player deletes the mail.</summary>
    void Answer(Hero hero, CA53B_tagCMRequestCompensation request)
    {
        if (Find(hero, request.GUID) is not { HasAttachments: true } letter
            || !World.Get<Packs>().HasRoomFor(hero, letter.Things.Select(static one => new Gift(one.Item, one.Count))))
        {
            hero.Send(new HA31A_tagMCGiveCompensationResult { GUID = request.GUID, Result = Refused });
            return;
        }
        foreach (var thing in letter.Things) World.Get<Packs>().TryAdd(hero, thing.Item, thing.Count, like: thing);
        var purse = World.Get<Wallet>();
        purse.Add(hero, Money.Diamonds, letter.Diamonds);
        purse.Add(hero, Money.BoundDiamonds, letter.BoundDiamonds);
        purse.Add(hero, Money.Copper, letter.Copper);
        (letter.Read, letter.Things, letter.Diamonds, letter.BoundDiamonds, letter.Copper) = (true, [], 0, 0, 0);
        SendMails(hero, [letter]);
        hero.Send(new HA31A_tagMCGiveCompensationResult { GUID = letter.Guid, Result = Done });
    }

    void Answer(Hero hero, CA9A6_tagCGReadCompensation letter) { if (Find(hero, letter.GUID) is { } found) found.Read = true; }

    /// <summary>Deletes a mail, also with items. The client has asked the player before.</summary>
    void Answer(Hero hero, CA9A7_tagCGDelCompensation letter) { if (Find(hero, letter.GUID) is { } found) Remove(hero, found); }
}
