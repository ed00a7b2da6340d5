using System.Text.Json.Serialization;
using Vexal.UI;

namespace PracticeWorld.Features;

/// <summary>
/// Red packets: an amount of money that is divided by chance among those who open the packet first. Players, guilds, the village and simulated
/// players give them.
/// </summary>
sealed partial class RedPackets : Feature
{
    const byte NotGiven = 0, Open = 1, Taken = 2, Empty = 3;
    const int MaxPerDay = 5;
    const double UpdateSeconds = 1;
    /// <summary>The item that adds one diamond to the wallet.</summary>
    const int DiamondItem = 2101;
    /// <summary>Rows of the table for guild packets: for founding the guild, for a new level, and for the guild boss.</summary>
    internal const int GuildFounded = 1, GuildLevelUp = 2, GuildBossDefeated = 3;

    internal sealed class Packet
    {
        public uint Id, Owner, Guild;
        public string Name = "", Wish = "";
        public byte Job;
        public int Type, Amount, Count;
        public Money Money;
        /// <summary>When the packet was given, in the client's time, and when it expires.</summary>
        public DateTime At, Until;
        public bool Given;
        public List<Share> Shares = [];

        [System.Text.Json.Serialization.JsonIgnore] internal int Left => Count - Shares.Count;
        [System.Text.Json.Serialization.JsonIgnore] internal double NextNpcAt;
        internal bool HasOpened(uint playerId) => Shares.Exists(one => one.PlayerId == playerId);
    }

    internal sealed class Share { [JsonPropertyName("Who")] public uint PlayerId; public string Name = ""; public byte Job;
        [JsonPropertyName("Got")] public int Amount; }

    sealed class AllPackets
    {
        public uint Next = 1;
        [JsonPropertyName("Letters")] public List<Packet> Packets = [];
    }

    /// <summary>
    /// Packets of the server's first days (<c>First</c>) and of festivals (<c>Feast</c>) that the hero has opened today, and the diamonds that he
    /// has put into his own packets (<c>Paid</c>). <c>Sums</c> has the money that he has received from both kinds in all.
    /// </summary>
    sealed class DailyCounts { public int First, Feast; public uint Paid; }
    sealed class Sums { public int First, Feast; }

    double nextUpdate;

    // The client needs the guild's data before the packets of its members.
    protected override int Order => 10;

    static DateTime Now => Clocks.Now;
    internal List<Packet> Packets => World.Saved<AllPackets>().Packets;

    /// <summary>True if this kind of packet is currently available for the hero.</summary>
    internal bool IsOn(Hero hero, int type) => type switch
    {
        RedPackConfig.OSRedEnvelopeType => Functions.IsOpen(hero, FuncIds.RedPackets)
            && (Now.Date - World.Accounts.Opened.Date).Days < ServerTables.Number("OpenServerRedPacketCfg"),
        RedPackConfig.FESTIVALSYSTEMREDPACK1 or RedPackConfig.FESTIVALSYSTEMREDPACK2 or RedPackConfig.FESTIVALTASKREDPACKTYPE =>
            World.Get<FestivalRedPackets>().IsOnFor(hero),
        _ => World.Get<Guilds>().GetGuild(hero) is not null,
    };

    bool CanSee(Hero hero, Packet packet) => IsOn(hero, packet.Type) && (packet.Given || packet.Owner == hero.ID)
        && (packet.Guild == 0 || World.Get<Guilds>().GetGuild(hero)?.Id == packet.Guild);

    static byte GetState(Hero hero, Packet packet) => !packet.Given ? NotGiven : packet.HasOpened(hero.ID) ? Taken : packet.Left == 0 ? Empty : Open;

    static HA404_tagGCFamilyRedPacketInfo.tagRedPacketInfo ToRecord(Hero hero, Packet packet) => new()
    {
        RedPacketID = packet.Id, PlayerID = packet.Owner, Name = packet.Name, PlayeJob = packet.Job, Wish = packet.Wish,
        Time = ServerTime.ToTimestamp(packet.At), MoneyType = (byte)packet.Money, MoneyNum = (ushort)packet.Amount, GetWay = (byte)packet.Type,
        PacketCnt = (byte)packet.Count, State = GetState(hero, packet),
    };

    void SendPackets(Hero hero, IEnumerable<Packet> packets, bool all = false) => hero.Send(new HA404_tagGCFamilyRedPacketInfo
        { IsAll = (byte)(all ? 1 : 0),
            RedPacketInfo = [.. packets.Where(packet => CanSee(hero, packet)).TakeLast(byte.MaxValue).Select(packet => ToRecord(hero, packet))] });

    void SendPackets(Packet packet) { foreach (var hero in World.OnlineHeroes.Where(one => CanSee(one, packet))) SendPackets(hero, [packet]); }

    static void SendCounts(Hero hero)
    {
        var (today, sums) = (hero.SavedToday<DailyCounts>(), hero.Saved<Sums>());
        hero.Send(new HAB24_tagMCOpenServerRedPacketInfo { MoneyNum = (uint)sums.First, GrabCnt = (ushort)Math.Max(0, MaxPerDay - today.First) });
        hero.Send(new HAB25_tagMCFeastRedPackInfo { MoneyNum = (uint)sums.Feast, GrabCnt = (ushort)Math.Max(0, MaxPerDay - today.Feast) });
        hero.Send(new HA505_tagMCFamilyRedPacketGoldLimit { HasSendGold = today.Paid });
    }

    public override void OnLogin(Hero hero)
    {
        SendGuildPackets(hero);
        SendPackets(hero, Packets.Where(static one => one.Guild == 0));
        SendCounts(hero);
    }

    void SendGuildPackets(Hero hero)
    {
        // A hero gets the packet for founding a guild only once, so he takes it along to his next guild until he gives it.
        int? founded = ServerTables<RedPackConfig>.Get(GuildFounded)?.RedEnvelopeType;
        if (World.Get<Guilds>().GetGuild(hero) is { } guild
            && Packets.Find(one => one.Owner == hero.ID && one.Type == founded && !one.Given) is { } packet) packet.Guild = guild.Id;
        SendPackets(hero, Packets.Where(static one => one.Guild != 0), all: true);
    }

    /// <summary>A new member can also open packets that were given before he joined.</summary>
    public override void OnActivity(Hero hero, HeroActivity activity, int times, int targetId)
    {
        if (activity == HeroActivity.JoinedGuild) SendGuildPackets(hero);
    }

    /// <summary>At certain levels the hero can see more packets, including older ones.</summary>
    public override void OnLevelUp(Hero hero)
    {
        if (Packets.Where(one => one.Guild == 0 && CanSee(hero, one)).ToArray() is { Length: > 0 } visible) SendPackets(hero, visible);
    }

    public override void OnNewDay(Hero hero) => SendCounts(hero);

    Packet CreatePacket(RedPackConfig kind, PersonInfo from, uint guild = 0) => new()
    {
        Id = World.Saved<AllPackets>().Next++, Owner = from.ID, Name = from.Name, Job = from.Job, Guild = guild, Type = kind.RedEnvelopeType,
        Money = (Money)kind.MoneyType,
        Amount = kind.RedEnvelopeAmount, Count = kind.PacketCnt, At = Now, Until = Now.Date.AddDays(guild == 0 ? 1 : 2),
    };

    /// <summary>Makes a packet available to everybody who can see it.</summary>
    void GivePacket(Packet packet)
    {
        (packet.Given, packet.NextNpcAt) = (true, Clocks.ExactReal + Chance.Float(3, 8));
        if (!Packets.Contains(packet)) Packets.Add(packet);
        SendPackets(packet);
        foreach (var hero in World.OnlineHeroes.Where(one => one.ID != packet.Owner && CanSee(one, packet)))
            if (packet.Guild != 0) Notices.Send(hero, "RedLetter_Guild", packet.Name, $"{(int)JumpUIType.RedPacket}");
            else if (!RedPackConfig.IsFromSystem(packet.Type)) Notices.Send(hero, "OSRedpackSfx", $"{packet.Type}");
    }

    /// <summary>Gives a packet because the hero has achieved something. Returns false if this kind isn't available now.</summary>
    internal bool TryGiveForHero(Hero hero, int kind)
    {
        if (ServerTables<RedPackConfig>.Get(kind) is not { } row || !IsOn(hero, row.RedEnvelopeType)) return false;
        GivePacket(CreatePacket(row, PlayerDirectory.ToPersonInfo(hero)));
        return true;
    }

    /// <summary>Gives a packet because of an event in the guild. A simulated leader gives it at once, a player when he wants to.</summary>
    internal void CreateForGuild(GuildData guild, int kind)
    {
        if (ServerTables<RedPackConfig>.Get(kind) is not { } row || guild.LeadingMember is not { } head) return;
        if (head.IsSimulated) { GivePacket(CreatePacket(row, World.Get<PlayerDirectory>().Describe(head), guild.Id)); return; }
        if (World.Accounts.Heroes.FirstOrDefault(one => one.ID == head.Id) is not { } leader) return;
        var packet = CreatePacket(row, PlayerDirectory.ToPersonInfo(leader), guild.Id);
        packet.Until = Now.AddDays(7);
        Packets.Add(packet);
        SendPackets(packet);
    }

    void Answer(Hero hero, CA608_tagCMSendFamilyRedPacket request)
    {
        if (World.Get<Guilds>().GetGuild(hero) is not { } guild) return;
        var wish = UIHelper.ServerStringTrim(request.Wish).Trim();
        if (wish.Length > RedPackConfig.MaxWishLength || DirtyWordConfig.IsDirtWord(wish)) wish = "";
        if (request.RedPacketID == 0) { GivePaidPacket(hero, guild, request, wish); return; }
        // A packet that the leader earned for one guild can't be given in another.
        if (Packets.Find(one => one.Id == request.RedPacketID && one.Owner == hero.ID && one.Guild == guild.Id
            && !one.Given) is not { } packet) return;
        packet.Count = Math.Clamp(request.PacketCnt, packet.Count, Math.Max(packet.Count, Math.Min(packet.Amount, guild.Members.Count)));
        (packet.Wish, packet.At, packet.Until) = (wish, Now, Now.Date.AddDays(2));
        GivePacket(packet);
    }

    void GivePaidPacket(Hero hero, GuildData guild, CA608_tagCMSendFamilyRedPacket request, string wish)
    {
        var today = hero.SavedToday<DailyCounts>();
        // A member may have left since the hero chose the number of shares.
        int amount = request.MoneyNum, shares = Math.Min(request.PacketCnt, guild.Members.Count);
        if (Vip.Rank(hero) < RedPackConfig.MinVipLevel || amount is < 1 or > RedPackConfig.MaxAmount
            || amount + today.Paid > ServerTables.Number("FamilyRedPacketGoldLimit")) return;
        if (shares < 1 || shares > amount || !World.Get<Wallet>().Pay(hero, Money.Diamonds, (uint)amount)) return;
        today.Paid += (uint)amount;
        SendCounts(hero);
        var packet = CreatePacket(
            new() { RedEnvelopeType = RedPackConfig.PaidByPlayer, MoneyType = (int)Money.Diamonds, RedEnvelopeAmount = amount, PacketCnt = shares },
            PlayerDirectory.ToPersonInfo(hero), guild.Id);
        packet.Wish = wish;
        GivePacket(packet);
    }

    /// <summary>Opens a packet. If the hero has already done so or comes too late, he only sees who got how much.</summary>
    void Answer(Hero hero, CAB12_tagCMGrabFamilyRedPacket request)
    {
        if (Packets.Find(one => one.Id == request.RedPaketID) is not { Given: true } packet
            || !CanSee(hero, packet)) { Notices.Send(hero, "RedLetter_Gone"); return; }
        if (GetState(hero, packet) == Open)
        {
            if (!TryCount(hero, packet)) { Notices.Send(hero, "OpenRedBag4"); return; }
            int amount = TakeShare(packet, PlayerDirectory.ToPersonInfo(hero));
            World.Get<Wallet>().Add(hero, packet.Money, (uint)amount);
            var sums = hero.Saved<Sums>();
            if (packet.Type == RedPackConfig.OSRedEnvelopeType) sums.First += amount; else if (packet.Guild == 0) sums.Feast += amount;
            World.ReportActivity(hero, HeroActivity.OpenedRedPacket);
            SendCounts(hero);
        }
        hero.Send(new HA405_tagGCFamilyRedPacketGrabInfo
        {
            RedPacketID = packet.Id, GrabInfo = [.. packet.Shares.Select(static one => new HA405_tagGCFamilyRedPacketGrabInfo.tagGrabInfo
                { Name = one.Name, PlayeJob = one.Job, MoneyNum = (uint)one.Amount })],
        });
        SendPackets(hero, [packet]);
    }

    /// <summary>Counts against the daily limit. The hero's own packets don't count, nor do those of guilds and the village.</summary>
    static bool TryCount(Hero hero, Packet packet)
    {
        var today = hero.SavedToday<DailyCounts>();
        if (packet.Owner == hero.ID || packet.Type is not (RedPackConfig.OSRedEnvelopeType or RedPackConfig.FESTIVALTASKREDPACKTYPE)) return true;
        if ((packet.Type == RedPackConfig.OSRedEnvelopeType ? today.First : today.Feast) >= MaxPerDay) return false;
        if (packet.Type == RedPackConfig.OSRedEnvelopeType) today.First++; else today.Feast++;
        return true;
    }

    /// <summary>Takes a random share. On average all shares are equal, and the last player gets the rest.</summary>
    int TakeShare(Packet packet, PersonInfo person)
    {
        int rest = packet.Amount - packet.Shares.Sum(static one => one.Amount), left = packet.Left;
        int amount = left == 1 ? rest : Chance.Int(1, Math.Max(2, Math.Min(rest - left + 2, rest * 2 / left + 1)));
        packet.Shares.Add(new() { PlayerId = person.ID, Name = person.Name, Job = person.Job, Amount = amount });
        if (packet.Left == 0) SendPackets(packet);
        return amount;
    }

    /// <summary>Diamonds that a player has put into a packet are sent back to him if nobody took them in time.</summary>
    void ReturnRest(Packet packet)
    {
        int rest = packet.Amount - packet.Shares.Sum(static share => share.Amount);
        if (packet.Type != RedPackConfig.PaidByPlayer || rest <= 0) return;
        if (World.Accounts.Heroes.FirstOrDefault(hero => hero.ID == packet.Owner) is not { } owner) return;
        World.Get<Mail>().Send(owner, "RedLetter_Rest", [new(DiamondItem, rest)]);
    }

    public override void OnUpdate(double seconds)
    {
        if (Clocks.ExactReal < nextUpdate) return;
        nextUpdate = Clocks.ExactReal + UpdateSeconds;
        if (Packets.Where(static one => one.Until <= Now).ToArray() is { Length: > 0 } expired)
        {
            Packets.RemoveAll(expired.Contains);
            foreach (var packet in expired) ReturnRest(packet);
            foreach (var hero in World.OnlineHeroes)
                hero.Send(new HAC05_tagGCRedPacketDel { DelRedPacketID = Array.ConvertAll(expired, static one => one.Id) });
        }
        foreach (var packet in Packets.Where(static one => one.Given && one.Left > 0).ToArray()) LetNpcOpen(packet);
        UpdateNpcs();
    }
}
