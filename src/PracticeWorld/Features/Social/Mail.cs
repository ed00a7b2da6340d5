using System.Text.Json.Serialization;

namespace PracticeWorld.Features;

/// <summary>An item that a hero gets, and how many of it.</summary>
public readonly record struct Gift(int Item, int Count = 1)
{
    public static IEnumerable<Gift> FromItems(IEnumerable<Item>? items) => (items ?? []).Select(static one => new Gift(one.id, one.count));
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
    const string BagFullTemplate = "BagFull", UnclaimedTemplate = "SecondTry", ActivitiesTemplate = "TodayDailyTask";

    internal sealed class Letter
    {
        public string Guid = System.Guid.NewGuid().ToString("N"), Text = "";
        public DateTime Written = Clocks.Now;
        public bool Read;
        [JsonPropertyName("Things")] public List<ItemStack> Items = [];
        public uint Diamonds, BoundDiamonds, Copper;

        [System.Text.Json.Serialization.JsonIgnore] public bool HasAttachments => Items.Count > 0 || Diamonds + BoundDiamonds + Copper > 0;
    }

    internal sealed class Mailbox { [JsonPropertyName("Letters")] public List<Letter> Mails = []; }

    sealed class ActivitiesMail { public bool IsSent; }

    /// <summary>Senders by the beginning of the template's name. All other mails are from Yue.</summary>
    static readonly (string Prefix, string Sender)[] senders =
    [
        ("Family_", "Sender_Guild"), ("Auction_", "Sender_Bai"), ("Practice_", "Sender_Bai"), ("Plan_Missed", "Sender_Bai"),
        ("Feast_Boots", "Sender_Keeper"), ("Feast_Lights", "Sender_Ding"), ("Feast_Cup", "Sender_Cha"), ("Feast_Supper", "Sender_Dolma"),
        ("Welcome_", "Sender_Keeper"),
        ("Relics_Cushion", "Sender_Mei"), ("Relics_House", "Sender_Bai"), ("Relics_Verb", "Sender_Keeper"),
        ("League_GiftLeft", "Sender_Yue"), ("League_Gift", "Sender_Guild"),
    ];

    internal static string GetSender(string template) => senders.FirstOrDefault(one => template.StartsWith(one.Prefix)).Sender ?? "Sender_Yue";

    /// <summary>
    /// At the first login of a day the hero gets a mail in which the client lists the day's activities. It replaces that of the last day.
    /// </summary>
    public override void OnLogin(Hero hero)
    {
        var mails = hero.Saved<Mailbox>().Mails;
        bool isFirstLogin = Functions.IsOpen(hero, FuncIds.Daily) && !hero.SavedToday<ActivitiesMail>().IsSent;
        if (isFirstLogin) mails.RemoveAll(static one => one.Text.Contains($">{ActivitiesTemplate}<"));
        if (mails.Count > 0) SendMails(hero, mails);
        if (!isFirstLogin) return;
        hero.SavedToday<ActivitiesMail>().IsSent = true;
        Send(hero, ActivitiesTemplate);
    }

    /// <summary>Adds rewards to the bag, and mails those that don't fit.</summary>
    public void GiveOrMail(Hero hero, IEnumerable<Gift> items, string template = BagFullTemplate)
    {
        var rest = items.Where(one => one.Count > 0 && !World.Get<Packs>().TryAdd(hero, one.Item, one.Count)).ToArray();
        if (rest.Length == 0 || template == BagFullTemplate && TryAddToLastMail(hero, rest, BagFullTemplate)) return;
        Send(hero, template, rest);
        if (template == BagFullTemplate) Notices.Send(hero, "Post_Follows");
    }

    /// <summary>Mails rewards that the player has earned but not claimed.</summary>
    internal void MailLeftItems(Hero hero, Gift[] items)
    {
        if (items.Length > 0 && !TryAddToLastMail(hero, items, UnclaimedTemplate)) Send(hero, UnclaimedTemplate, items);
    }

    /// <summary>
    /// Mails equipment that can be auctioned and doesn't fit into the bag. If the hero hunts all night with a full bag, he finds one piece after the
    /// other, so they are added to the last such mail while it has room.
    /// </summary>
    internal void MailForAuction(Hero hero, ItemStack[] pieces)
    {
        if (FindLastMail(hero, BagFullTemplate, forAuction: true) is { } last && MaxItemsPerMail - last.Items.Count is > 0 and var room)
        {
            last.Items.AddRange(pieces.Take(room));
            last.Read = false;
            SendMails(hero, [last]);
            pieces = [.. pieces.Skip(room)];
        }
        if (pieces.Length > 0) SendItems(hero, BagFullTemplate, pieces, []);
    }

    /// <param name="forAuction">True for a mail with items that can be auctioned, false for one without.</param>
    static Letter? FindLastMail(Hero hero, string template, bool forAuction) => hero.Saved<Mailbox>().Mails.FindLast(one => one.HasAttachments
        && one.Text.Contains($">{template}<") && one.Items.Exists(static item => item.CanBeAuctioned) == forAuction);

    /// <summary>
    /// Adds items to the last mail for the same reason if it has room. Mails with unclaimed rewards stay separate for each day. Nothing is added to a
    /// mail with items that can be auctioned, because they would become ordinary ones.
    /// </summary>
    static bool TryAddToLastMail(Hero hero, Gift[] items, string template)
    {
        if (FindLastMail(hero, template, forAuction: false) is not { } last) return false;
        ItemStack[] all = [.. GroupItems(last.Items.Select(static one => new Gift(one.Item, one.Count))
            .Concat(items.Where(static one => !IsMoney(one))))];
        if (all.Length > MaxItemsPerMail || template == UnclaimedTemplate && last.Written.Date != Clocks.Now.Date) return false;
        (last.Items, last.Read) = ([.. all], false);
        foreach (var gift in items) TryAddMoney(last, gift);
        SendMails(hero, [last]);
        return true;
    }

    public void GiveOrMail(Hero hero, int item, int count = 1) => GiveOrMail(hero, [new(item, count)]);

    /// <summary>Gives a hero his reward for a boss. If he is no longer there, he gets it by mail.</summary>
    internal void GiveBossReward(Hero hero, bool isThere, int bossNpcId, IEnumerable<Gift> items)
    {
        Gift[] all = [.. items];
        if (isThere) GiveOrMail(hero, all);
        else if (all.Length > 0) Send(hero, "Hunt_Share", all, hero.Name,
            UIHelper.GetNameInSentence(ServerTables<NPCConfig>.Get(bossNpcId)?.charName));
    }

    /// <summary>
    /// Sends a mail from a template of the table Mail, also to offline heroes. The words replace "{0}" one after the other; if there are none,
    /// the hero's name is used.
    /// </summary>
    public void Send(Hero hero, string template, IEnumerable<Gift>? items = null, params string[] words) =>
        AddMail(hero, CreateFromTemplate(hero, template, words), items);

    /// <summary>Sends one item with all its own data, for example its upgrades.</summary>
    internal void SendItem(Hero hero, string template, ItemStack item, params string[] words) => SendItems(hero, template, [item], [], words);

    /// <summary>Sends items with their own data, and new items, in one mail.</summary>
    internal void SendItems(Hero hero, string template, ItemStack[] items, Gift[] more, params string[] words) =>
        AddMail(hero, CreateFromTemplate(hero, template, words), [.. items, .. GroupItems(more)]);

    static Letter CreateFromTemplate(Hero hero, string template, string[] words) =>
        new() { Text = $"{GetSender(template)}<$_$><MailTemplate>{template}</MailTemplate>{FormatWords(hero, template, words)}" };

    /// <summary>Sends a mail with a text of its own instead of a template.</summary>
    public void Write(Hero hero, string sender, string title, string text, IEnumerable<Gift>? items = null) =>
        AddMail(hero, new() { Text = $"{sender}<$_$>{title}<$_$>{text}" }, items);

    /// <summary>The words for the template as a quoted list. Characters that the client uses to split the list are replaced.</summary>
    static string FormatWords(Hero hero, string template, string[] words)
    {
        int placeholderCount = (ServerTables<MailConfig>.Get(template)?.Content.Split("{0}").Length ?? 2) - 1;
        var all = Enumerable.Range(0, Math.Max(1, placeholderCount)).Select(i => i < words.Length ? words[i] : hero.Name);
        return $"[{string.Join(',', all.Select(static word => $"'{RemoveSeparators(word)}'"))}]";
    }

    static string RemoveSeparators(string word) =>
        string.Concat(word.Select(static one => one switch { ',' => '·', '\'' => '’', '<' or '>' or '\n' => ' ', _ => one }));

    void AddMail(Hero hero, Letter mail, IEnumerable<Gift>? items) =>
        AddMail(hero, mail, [.. GroupItems((items ?? []).Where(item => !TryAddMoney(mail, item)))]);

    void AddMail(Hero hero, Letter mail, ItemStack[] items)
    {
        ItemStack[][] parts = [.. items.Chunk(MaxItemsPerMail)];
        mail.Items = [.. parts.FirstOrDefault() ?? []];
        foreach (var part in parts.Skip(1).Select(chunk => new Letter { Text = mail.Text, Items = [.. chunk] }).Prepend(mail))
        {
            hero.Saved<Mailbox>().Mails.Add(part);
            SendMails(hero, [part]);
        }
        while (hero.Saved<Mailbox>().Mails is { Count: > MaxMails } all && all.Find(static one => !one.HasAttachments) is { } oldest)
            Remove(hero, oldest);
    }

    static bool IsMoney(Gift item) => Wallet.GetCurrency(item.Item) is Money.Diamonds or Money.BoundDiamonds or Money.Copper;

    static bool TryAddMoney(Letter mail, Gift item)
    {
        switch (Wallet.GetCurrency(item.Item))
        {
            case Money.Diamonds: mail.Diamonds += (uint)item.Count; return true;
            case Money.BoundDiamonds: mail.BoundDiamonds += (uint)item.Count; return true;
            case Money.Copper: mail.Copper += (uint)item.Count; return true;
            default: return false;
        }
    }

    static IEnumerable<ItemStack> GroupItems(IEnumerable<Gift> items) =>
        items.GroupBy(static one => one.Item).SelectMany(static same => SplitIntoStacks(new(same.Key, same.Sum(static one => one.Count))));

    static IEnumerable<ItemStack> SplitIntoStacks(Gift item)
    {
        if (ServerTables<ItemConfig>.Get(item.Item) is not { } row) yield break;
        int maxStack = Math.Max(1, row.PackCount);
        for (int remaining = item.Count; remaining > 0; remaining -= maxStack)
            yield return new() { Item = item.Item, Count = Math.Min(remaining, maxStack) };
    }

    static void SendMails(Hero hero, IEnumerable<Letter> mails)
    {
        foreach (var chunk in mails.Chunk(50)) hero.Send(new HA9A1_tagGCQueryCompensationResult { PackList = [.. chunk.Select(ToRecord)] });
    }

    static HA9A1_tagGCQueryCompensationResult.tagGCCompensationPack ToRecord(Letter mail) => new()
    {
        GUID = mail.Guid, CreateTime = $"{mail.Written:yyyy-MM-dd HH:mm:ss}", Text = mail.Text, IsRead = (byte)(mail.Read ? 1 : 0),
        Gold = mail.Diamonds, GoldPaper = mail.BoundDiamonds, Silver = mail.Copper,
        Items = [.. mail.Items.Select(static one => new HA9A1_tagGCQueryCompensationResult.tagGCCompensationItem
        {
            ItemID = (uint)one.Item, Count = (uint)one.Count, IsBind = (byte)(one.CanBeAuctioned ? 1 : 0), UserData = Packs.GetItemData(one),
        })],
    };

    static Letter? Find(Hero hero, string guid) => hero.Saved<Mailbox>().Mails.Find(one => one.Guid == guid.TrimEnd('\0'));

    static void Remove(Hero hero, Letter mail)
    {
        hero.Saved<Mailbox>().Mails.Remove(mail);
        hero.Send(new HA9AA_tagGCDelCompensationResult { GUID = mail.Guid, Result = Done });
    }

    static Letter? FindWithItem(Hero hero, int item) =>
        hero.Saved<Mailbox>().Mails.Find(mail => mail.Items.Exists(stack => stack.Item == item));
    internal static bool HasItem(Hero hero, int item) => FindWithItem(hero, item) is not null;

    /// <summary>Removes one item from a mail that still has it. Returns false if there is none.</summary>
    internal static bool TakeItem(Hero hero, int item)
    {
        if (FindWithItem(hero, item) is not { } mail) return false;
        var stack = mail.Items.Find(attached => attached.Item == item)!;
        if (--stack.Count == 0) mail.Items.Remove(stack);
        SendMails(hero, [mail]);
        return true;
    }

    /// <summary>Takes all items of a mail, or none if there isn't enough room. The text stays until the player deletes the mail.</summary>
    void Answer(Hero hero, CA53B_tagCMRequestCompensation request)
    {
        if (Find(hero, request.GUID) is not { HasAttachments: true } mail
            || !World.Get<Packs>().HasRoomFor(hero, mail.Items.Select(static one => new Gift(one.Item, one.Count))))
        {
            hero.Send(new HA31A_tagMCGiveCompensationResult { GUID = request.GUID, Result = Refused });
            return;
        }
        foreach (var item in mail.Items) World.Get<Packs>().TryAdd(hero, item.Item, item.Count, template: item);
        var wallet = World.Get<Wallet>();
        wallet.Add(hero, Money.Diamonds, mail.Diamonds);
        wallet.Add(hero, Money.BoundDiamonds, mail.BoundDiamonds);
        wallet.Add(hero, Money.Copper, mail.Copper);
        (mail.Read, mail.Items, mail.Diamonds, mail.BoundDiamonds, mail.Copper) = (true, [], 0, 0, 0);
        SendMails(hero, [mail]);
        hero.Send(new HA31A_tagMCGiveCompensationResult { GUID = mail.Guid, Result = Done });
    }

    void Answer(Hero hero, CA9A6_tagCGReadCompensation mail) { if (Find(hero, mail.GUID) is { } found) found.Read = true; }

    /// <summary>Deletes a mail, also with items. The client has asked the player before.</summary>
    void Answer(Hero hero, CA9A7_tagCGDelCompensation mail) { if (Find(hero, mail.GUID) is { } found) Remove(hero, found); }
}
