using System.Text;

namespace PracticeWorld.Features;

// Decisions of guild officers: duties, notice, name and level.
sealed partial class Guilds
{
    const int MaxNoticeBytes = 200, RenameCardId = 947;
    const byte Failed = 0, Renamed = 1, Forbidden = 2, Taken = 4;
    /// <summary>Seconds after a new notice in which other members may not have seen yet that the next one costs diamonds.</summary>
    const double SecondsToSeePrice = 5;

    /// <summary>By guild, who has written its last notice, and when.</summary>
    readonly Dictionary<uint, (uint Hero, double At)> lastNotices = [];

    void SendDutyMail(GuildData.Member member) =>
        SendMail(member.Id, "Family_Duty", ServerTables<LanguageConfig>.Get(GuildTexts.GetDutyKey(member.Duty))?.content ?? "");

    void Answer(Hero hero, C0F06_tagCFamilyChangeMember request)
    {
        if (CheckRight(hero, PlayerFairyData.LimitFunc.CanJobTitle) is not { } guild) return;
        var ownMember = guild.GetMember(hero.ID)!;
        if (guild.GetMember(request.PlayerID) is not { } member || !FamilyConfig.CanAppoint(ownMember.Duty, member.Duty, request.FamilyLV)
            || guild.Members.Count(one => one.Duty == request.FamilyLV) >= guild.Row.GetMaxMembers(request.FamilyLV))
        {
            RefuseOutdated(hero, guild);
            return;
        }
        member.Duty = request.FamilyLV;
        if (request.FamilyLV == GuildData.Leader) ownMember.Duty = GuildData.MemberDuty;
        SendDutyMail(member);
        foreach (var one in GetOnlineMembers(guild).Where(one => one == hero || one.ID == member.Id))
        {
            SendDuty(one, guild);
            SendApplicants(one, guild);
        }
        OnChanged(guild, hero);
    }

    void Answer(Hero hero, C0F04_tagCFamilyChangeBroadcast request)
    {
        if (CheckRight(hero, PlayerFairyData.LimitFunc.CanNotify) is not { } guild) return;
        var text = UIHelper.ServerStringTrim(request.Msg).Trim();
        if (text == guild.Notice || Encoding.UTF8.GetByteCount(text) > MaxNoticeBytes || text.Any(static one => char.IsControl(one) && one != '\n'))
            return;
        if (guild.NoticesWritten >= ServerTables.Number("FamilyBroadcast"))
        {
            if (lastNotices.TryGetValue(guild.Id, out var last) && last.Hero != hero.ID && Clocks.ExactReal - last.At < SecondsToSeePrice)
            {
                RefuseOutdated(hero, guild);
                return;
            }
            if (!World.Get<Wallet>().Pay(hero, Money.Diamonds, (uint)ServerTables.Number("FamilyBroadcast", 2))) return;
        }
        lastNotices[guild.Id] = (hero.ID, Clocks.ExactReal);
        (guild.Notice, guild.NoticesWritten) = (text, guild.NoticesWritten + 1);
        OnChanged(guild, hero);
    }

    /// <summary>The rename card is used up only if the new name is accepted.</summary>
    void Answer(Hero hero, CA611_tagCMRenameFamily request)
    {
        if (GetGuild(hero) is not { } guild || guild.GetMember(hero.ID)!.Duty != GuildData.Leader) return;
        var name = UIHelper.ServerStringTrim(request.NewName).Trim();
        byte result = !IsValidName(name) ? Forbidden : IsTaken(name) ? Taken : World.Get<Packs>().TryTake(hero, RenameCardId) ? Renamed : Failed;
        if (result == Renamed)
        {
            guild.Name = name;
            foreach (var one in GetOnlineMembers(guild)) { SendDuty(one, guild); SendGuildOf(one, guild); }
            foreach (var one in World.OnlineHeroes) SendPreparedGuilds(one);
            OnChanged(guild, hero);
        }
        hero.Send(new H0F07_tagFamilyRenameResult { FamilyName = name, Reasult = result });
    }

    void Answer(Hero hero, CA407_tagCGFamilyLVUp request)
    {
        if (CheckRight(hero, PlayerFairyData.LimitFunc.CanLvUp) is not { } guild || ServerTables<FamilyConfig>.Get(guild.Level + 1) is null
            || !guild.Row.CanLevelUp((int)guild.Funds)) return;
        RaiseLevel(guild);
        OnChanged(guild, hero);
    }

    void RaiseLevel(GuildData guild)
    {
        guild.Funds -= (uint)guild.Row.needMoney;
        guild.Level++;
        World.Get<RedPackets>().CreateForGuild(guild, RedPackets.GuildLevelUp);
        foreach (var member in guild.Members) SendMail(member.Id, "Family_LevelUp", $"{guild.Level}");
    }

    /// <summary>Adds funds from tasks, up to a weekly limit. A guild with a simulated leader rises to the next level automatically.</summary>
    internal void AddFunds(Hero hero, uint funds)
    {
        if (GetGuild(hero) is not { } guild) return;
        uint addedFunds = Math.Min(funds * 3, (uint)Math.Max(0, guild.Row.weekMissionMoneyMax - (int)guild.WeekFunds));
        (guild.Funds, guild.WeekFunds) = (guild.Funds + addedFunds, guild.WeekFunds + addedFunds);
        if (guild.LeadingMember is { IsSimulated: true } && ServerTables<FamilyConfig>.Get(guild.Level + 1) is not null
            && guild.Row.CanLevelUp((int)guild.Funds))
            RaiseLevel(guild);
        OnChanged(guild, hero);
    }

    /// <summary>Gives the hero contribution points to spend, and counts them for the guild.</summary>
    internal void Contribute(Hero hero, uint amount)
    {
        World.Get<Wallet>().Add(hero, Money.GuildCredit, amount);
        if (GetGuild(hero) is not { } guild) return;
        guild.GetMember(hero.ID)!.Contribution += amount;
        AddNpcContribution(guild, amount);
        PromoteContributor(hero, guild);
    }

    /// <summary>If a leader has been offline for two weeks, the next member who logs in becomes leader.</summary>
    void ReplaceAbsentLeader(Hero hero, GuildData guild)
    {
        const int maxAbsenceDays = 14;
        if (guild.LeadingMember is not { IsSimulated: false, OfflineSince: { } left } leader || leader.Id == hero.ID
            || (Now - left).TotalDays < maxAbsenceDays)
            return;
        (leader.Duty, guild.GetMember(hero.ID)!.Duty) = (GuildData.MemberDuty, GuildData.Leader);
        SendDutyMail(leader);
        SendMail(hero.ID, "Family_Leader", FindHero(leader.Id)?.Name ?? "");
    }

    /// <summary>A simulated leader promotes members who have contributed enough.</summary>
    void PromoteContributor(Hero hero, GuildData guild)
    {
        const uint neededContribution = 300;
        var member = guild.GetMember(hero.ID)!;
        if (guild.LeadingMember is not { IsSimulated: true } leader || member.Duty != GuildData.MemberDuty || member.Contribution < neededContribution
            || guild.Members.Count(static one => one.Duty == GuildData.Elite) >= guild.Row.eliteCnt) return;
        member.Duty = GuildData.Elite;
        SendDuty(hero, guild);
        SendDutyMail(member);
        SendNpcMessage(guild, leader, $"{hero.Name} belongs to our elite now, and has a key to the pantry.");
    }
}
