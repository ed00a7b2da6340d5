using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests;

/// <summary>The hero is a deputy of the guild that accepts everyone.</summary>
abstract class InGuildShow : WindowShow
{
    protected static T Of<T>() where T : Model, new() => ModelCenter.Instance.GetModel<T>();

    public override void Open(string window)
    {
        Prepare();
        base.Open(window);
    }

    protected virtual void Prepare()
    {
        Player.World.RunAndWait(() =>
        {
            var (guilds, hero) = (Player.World.Get<Guilds>(), Player.World.Heroes.First());
            if (guilds.GetGuild(hero) is null) guilds.AddHero(hero, guilds.All[0], GuildData.DeputyDuty);
            Player.World.Get<Wallet>().Add(hero, Money.GuildCredit, 400);
            Player.World.Get<PracticeWorld.Features.Packs>().TryAdd(hero, 8002, 3);
        });
        Assert.True(Player.Sees(static () => PlayerDatas.Instance.fairyData is { HasFairy: true, mine: not null }));
    }
}

sealed class UnionPanelShow : InGuildShow;
sealed class FairyBasicFunctionWinShow : InGuildShow;
sealed class FairyMemberWinShow : InGuildShow;
sealed class HallTipsWinShow : InGuildShow;
sealed class ConfirmPopupFairyWinShow : InGuildShow;
sealed class MethodToWinShow : InGuildShow;
sealed class UnionTaskWinShow : InGuildShow;
sealed class FairyAuTaskWinShow : InGuildShow;
sealed class FairyChangeTipWinShow : InGuildShow;
sealed class FamilyChangeNameWinShow : InGuildShow;
sealed class FairyBossShow : InGuildShow;
sealed class FairyBossAwardWinShow : InGuildShow;
sealed class UnionStoreWinShow : InGuildShow;
sealed class FairyFeastTransmitListWinShow : InGuildShow
{
    /// <summary>Some of the members who are online sit at the feast.</summary>
    public override void Ready()
    {
        Assert.True(Player.Sees(static () => PlayerDatas.Instance.fairyData.fairy?.Member is { Count: > 3 }));
        var present = PlayerDatas.Instance.fairyData.fairy!.Member.Where(static one => one.Exattr2 == 0).Take(3).Select(static one => one.PlayerID);
        Of<FairyFeastModel>().OnReceiveHelpMessage($$"""{"familyPartyPlayer":[{{string.Join(',', present)}}]}""");
    }
}

/// <summary>The hero eats with another member of the guild.</summary>
sealed class FairyFeastTransmitShowWinShow : InGuildShow
{
    public override (int Map, int Line) GetPlace(string window) => (MapIds.GuildFeast, 0);

    public override void Open(string window)
    {
        Prepare();
        uint hero = PlayerDatas.Instance.PlayerId;
        var member = PlayerDatas.Instance.fairyData.fairy!.Member.Find(one => one.Exattr2 == 0 && one.PlayerID != hero)!;
        Of<FairyFeastModel>().fairyFeastPlayers.Add(member.PlayerID);
        Of<FairyFeastModel>().Transmit(member);
        Player.Sees(static () => FairyFeastTransmitShow.PartnerData is not null, 3);
        Of<FairyFeastModel>().UpdateTransmitState(new() { PlayerID = hero });
    }

    public override void Ready() => Player.Play.Wait(3);
    public override void End() => FairyFeastTransmitShow.Instance.Stop();
}

sealed class ExchangeActiveSuccessWinShow : InGuildShow
{
    public override void Open(string window)
    {
        Prepare();
        PackageRegedit.Distribute(new HA502_tagMCFamilyActivityExchangeResult { Point = 42 });
    }
}

/// <summary>The bag has equipment for the hero's job and for others, and chests.</summary>
sealed class ExchangeActiveTokenWinShow : InGuildShow
{
    protected override void Prepare()
    {
        base.Prepare();
        int[] gear = [.. ItemConfig.GetValues().Where(static item => item is { Type: >= 101 and <= 108, ItemColor: 2 }).Select(static item => item.ID)
            .Take(6), 3303];
        foreach (int item in gear) PutIntoBag(item);
        Assert.True(Player.Sees(static () => Of<PackModel>().GetItemCountByID(PackType.Item, 3303) > 0));
    }
}

sealed class FairyDutyWinShow : InGuildShow
{
    protected override void Prepare()
    {
        base.Prepare();
        Of<FairyModel>().presentChangeMember = (int)PlayerDatas.Instance.fairyData.fairy!.Member.First(static one => one.FamilyLV == 0).PlayerID;
    }
}

sealed class FairyRequestWinShow : InGuildShow
{
    protected override void Prepare()
    {
        base.Prepare();
        Player.World.RunAndWait(() =>
        {
            foreach (var (id, name) in ((uint, string)[])[(7001, "Reed"), (7002, "Miss Nine")])
            {
                Player.World.Accounts.GetOrCreate(name).Hero ??= new() { ID = id, Name = name, Level = 31, Job = 1 };
                Player.World.Get<Guilds>().All[0].Applications.Add(new() { Id = id });
            }
        });
        GameNetSystem.Instance.SendInfo(new CA402_tagCGViewFamilyRequestInfo());
        Assert.True(Player.Sees(static () => PlayerDatas.Instance.fairyData.GetApplyList().Count > 1));
    }
}

sealed class FairyInviteWinShow : WindowShow
{
    public override void Open(string window)
    {
        PackageRegedit.Distribute(new H0F04_tagFamilyAskIfJoin { FamilyID = 501, LeaderID = 9201, LeaderName = "Auntie Plummer",
            FamilyName = "Marshmallowmen" });
        PackageRegedit.Distribute(new H0F04_tagFamilyAskIfJoin { FamilyID = 502, LeaderID = 9207, LeaderName = "Bookkeeper Shen",
            FamilyName = "Bookkeepers" });
        base.Open(window);
    }
}
