using System.Text;

namespace PracticeWorld.Features;

// Decisions of guild officers: duties, notice, name and level.
sealed partial class Guilds
{
    const int MaxNoticeBytes = 200, RenameCardId = 947;
    const byte Failed = 0, Renamed = 1, Forbidden = 2, Taken = 4;

    void SendDutyMail(GuildData.Member member) =>
        SendMail(member.Id, "Family_Duty", ServerTables<LanguageConfig>.Get(GuildTexts.GetDutyKey(member.Duty))?.content ?? "");

    void Answer(Hero hero, C0F06_tagCFamilyChangeMember request)
    {
        if (GetGuildWithRight(hero, PlayerFairyData.LimitFunc.CanJobTitle) is not { } house || house.GetMember(request.PlayerID) is not { } member)
            return;
        var own = house.GetMember(hero.ID)!;
        if (!FamilyConfig.CanAppoint(own.Duty, member.Duty, request.FamilyLV)
            || house.Members.Count(one => one.Duty == request.FamilyLV) >= house.Row.GetMaxMembers(request.FamilyLV)) return;
        member.Duty = request.FamilyLV;
        if (request.FamilyLV == GuildData.Leader) own.Duty = GuildData.MemberDuty;
        SendDutyMail(member);
        foreach (var one in GetOnlineMembers(house).Where(one => one == hero || one.ID == member.Id))
        {
            SendDuty(one, house);
            SendApplicants(one, house);
        }
        OnChanged(house, hero);
    }

    void Answer(Hero hero, C0F04_tagCFamilyChangeBroadcast request)
    {
        if (GetGuildWithRight(hero, PlayerFairyData.LimitFunc.CanNotify) is not { } house) return;
        var text = UIHelper.ServerStringTrim(request.Msg).Trim();
        if (text == house.Notice || Encoding.UTF8.GetByteCount(text) > MaxNoticeBytes || text.Any(static one => char.IsControl(one) && one != '\n'))
            return;
        if (house.NoticesWritten >= ServerTables.Number("FamilyBroadcast")
            && !World.Get<Wallet>().Pay(hero, Money.Diamonds, (uint)ServerTables.Number("FamilyBroadcast", 2)))
            return;
        (house.Notice, house.NoticesWritten) = (text, house.NoticesWritten + 1);
        OnChanged(house, hero);
    }

    /// <summary>The rename card is used up only if the new name is accepted.</summary>
    void Answer(Hero hero, CA611_tagCMRenameFamily request)
    {
        if (GetGuild(hero) is not { } house || house.GetMember(hero.ID)!.Duty != GuildData.Leader) return;
        var name = UIHelper.ServerStringTrim(request.NewName).Trim();
        byte result = !IsValidName(name) ? Forbidden : IsTaken(name) ? Taken : World.Get<Packs>().TryTake(hero, RenameCardId) ? Renamed : Failed;
        if (result == Renamed)
        {
            house.Name = name;
            foreach (var one in GetOnlineMembers(house)) { SendDuty(one, house); SendGuildOf(one, house); }
            OnChanged(house, hero);
        }
        hero.Send(new H0F07_tagFamilyRenameResult { FamilyName = name, Reasult = result });
    }

    void Answer(Hero hero, CA407_tagCGFamilyLVUp request)
    {
        if (GetGuildWithRight(hero, PlayerFairyData.LimitFunc.CanLvUp) is not { } house || ServerTables<FamilyConfig>.Get(house.Level + 1) is null
            || !house.Row.CanLevelUp((int)house.Funds)) return;
        RaiseLevel(house);
        OnChanged(house, hero);
    }

    void RaiseLevel(GuildData house)
    {
        house.Funds -= (uint)house.Row.needMoney;
        house.Level++;
        World.Get<RedPackets>().CreateForGuild(house, RedPackets.GuildLevelUp);
        foreach (var member in house.Members) SendMail(member.Id, "Family_LevelUp", $"{house.Level}");
    }

    /// <summary>Adds funds from tasks, up to a weekly limit. A guild with a simulated leader rises to the next level automatically.</summary>
    internal void AddFunds(Hero hero, uint funds)
    {
        if (GetGuild(hero) is not { } house) return;
        uint all = Math.Min(funds * 3, (uint)Math.Max(0, house.Row.weekMissionMoneyMax - (int)house.WeekFunds));
        (house.Funds, house.WeekFunds) = (house.Funds + all, house.WeekFunds + all);
        if (house.LeadingMember is { IsSimulated: true } && ServerTables<FamilyConfig>.Get(house.Level + 1) is not null
            && house.Row.CanLevelUp((int)house.Funds))
            RaiseLevel(house);
        OnChanged(house, hero);
    }

    /// <summary>Gives the hero contribution points to spend, and counts them for the guild.</summary>
    internal void Contribute(Hero hero, uint amount)
    {
        World.Get<Wallet>().Add(hero, Money.GuildCredit, amount);
        if (GetGuild(hero) is not { } house) return;
        house.GetMember(hero.ID)!.Contribution += amount;
        AddNpcContribution(house, amount);
        PromoteContributor(hero, house);
    }

    /// <summary>If a leader has been offline for two weeks, the next member who logs in becomes leader.</summary>
    void ReplaceAbsentLeader(Hero hero, GuildData house)
    {
        const int patience = 14;
        if (house.LeadingMember is not { IsSimulated: false, OfflineSince: { } left } head || head.Id == hero.ID || (Now - left).TotalDays < patience) return;
        (head.Duty, house.GetMember(hero.ID)!.Duty) = (GuildData.MemberDuty, GuildData.Leader);
        SendMail(hero.ID, "Family_Leader", FindHero(head.Id)?.Name ?? "");
    }

    /// <summary>A simulated leader promotes members who have contributed enough.</summary>
    void PromoteContributor(Hero hero, GuildData house)
    {
        const uint reliable = 300;
        var member = house.GetMember(hero.ID)!;
        if (house.LeadingMember is not { IsSimulated: true } head || member.Duty != GuildData.MemberDuty || member.Contribution < reliable
            || house.Members.Count(static one => one.Duty == GuildData.Elite) >= house.Row.eliteCnt) return;
        member.Duty = GuildData.Elite;
        SendDuty(hero, house);
        SendDutyMail(member);
        SendNpcMessage(house, head, $"{hero.Name} has a key to the pantry now.");
    }
}
