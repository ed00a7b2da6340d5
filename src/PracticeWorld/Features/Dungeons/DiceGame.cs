using System.Text.Json.Serialization;
using Vexal.UI;

namespace PracticeWorld.Features;

/// <summary>
/// Dice game: the hero throws six dice and is paid by the number of sixes. He can throw the others again a limited number of times a day.
/// </summary>
sealed class DiceGame : Feature
{
    const int DiceCount = 6, Six = 6;

    /// <summary>The dice of the current round. They are kept until the hero takes the reward, also over midnight.</summary>
    sealed class DiceOnTable { [JsonPropertyName("Lies")] public int[] Dice = []; public DiceRequest Last; }
    sealed class DailyRethrows { [JsonPropertyName("Again")] public int Count; }

    sealed class Reward
    {
        public string exp { get; set; } = "";
        public int gold { get; set; }
        public int[] item { get; set; } = [];
    }

    static Dictionary<int, Reward> Rewards =>
        field ??= RecordReading.ReadStrict<Dictionary<int, Reward>>(ServerTables<FuncConfigConfig>.Get("DiceReward")?.Numerical1 ?? "{}");
    static int FreeThrows => ServerTables.Number("DiceFreeNum");
    static int RollDie() => Chance.Int(1, Six + 1);

    public override void OnLogin(Hero hero) => SendResult(hero);
    public override void OnNewDay(Hero hero) => SendResult(hero);

    static void SendResult(Hero hero)
    {
        var table = hero.Saved<DiceOnTable>();
        hero.Send(new HAB22_tagMCDiceExResult
        {
            ResultNum = (uint)table.Dice.Aggregate(0, static (number, die) => number * 10 + die), DiceType = (byte)table.Last,
            UseFreeCnt = (byte)hero.SavedToday<DailyRethrows>().Count,
        });
    }

    void Answer(Hero hero, CAB0C_tagCMDiceEx request)
    {
        var table = hero.Saved<DiceOnTable>();
        bool hasDice = table.Dice.Length > 0;
        switch ((DiceRequest)request.Type)
        {
            case DiceRequest.Throw when !hasDice && CanThrow(hero):
                table.Dice = [.. Enumerable.Range(0, DiceCount).Select(static _ => RollDie())];
                World.ReportActivity(hero, HeroActivity.ThrewDice);
                break;
            case DiceRequest.ThrowAgain when hasDice && table.Dice.Any(static die => die != Six)
                && hero.SavedToday<DailyRethrows>().Count < FreeThrows:
                table.Dice = [.. table.Dice.Select(static die => die == Six ? Six : RollDie())];
                hero.SavedToday<DailyRethrows>().Count++;
                break;
            case DiceRequest.Collect when hasDice: GiveReward(hero, table); return;
            default: return;
        }
        table.Last = (DiceRequest)request.Type;
        SendResult(hero);
    }

    static bool CanThrow(Hero hero) =>
        ServerTables<DailyQuestConfig>.Get(DailyQuestType.WyTaiChi) is { } row && ServerTables<DailyQuestOpenTimeConfig>.Get(row.RelatedID) is { } day
        && hero.Level >= (ServerTables<FuncOpenLVConfig>.Get(row.UnLockFuncID)?.LimitLV ?? 0)
        && DailyQuests.GetDoneCount(hero, row.RelatedID) < day.DayTimes;

    void GiveReward(Hero hero, DiceOnTable table)
    {
        int sixes = table.Dice.Count(static die => die == Six);
        (table.Dice, table.Last) = ([], DiceRequest.Collect);
        if (Rewards.GetValueOrDefault(sixes) is { } reward)
        {
            if (reward.exp != "") World.Get<Experience>().AddExp(hero, GetExp(hero, reward.exp));
            World.Get<Wallet>().Add(hero, Money.Copper, (uint)reward.gold);
            if (reward.item is [var item, var count]) World.Get<Mail>().GiveOrMail(hero, item, count);
        }
        World.ReportActivity(hero, HeroActivity.ThrewSixes, sixes);
        SendResult(hero);
        hero.Send(new HAB23_tagMCDiceAward { AwardCnt = (byte)sixes });
    }

    static uint GetExp(Hero hero, string formula) =>
        Equation.Calculate<uint>(formula, ("reExp", ServerTables<PlayerLVConfig>.Get(hero.Level)?.ReExp ?? 0));
}
