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
    sealed class DailyRethrows { public int Again; }

    sealed class Reward
    {
        public string exp { get; set; } = "";
        public int gold { get; set; }
        public int[] item { get; set; } = [];
    }

    static Dictionary<int, Reward> Rewards =>
        field ??= RecordReading.ReadStrict<Dictionary<int, Reward>>(ServerTables<FuncConfigConfig>.Get("DiceReward")?.Numerical1 ?? "{}");
    static int FreeThrows => ServerTables.Number("DiceFreeNum");
    static int Die() => Chance.Int(1, Six + 1);

    public override void OnLogin(Hero hero) => SendResult(hero);
    public override void OnNewDay(Hero hero) => SendResult(hero);

    static void SendResult(Hero hero)
    {
        var table = hero.Saved<DiceOnTable>();
        hero.Send(new HAB22_tagMCDiceExResult
        {
            ResultNum = (uint)table.Dice.Aggregate(0, static (number, die) => number * 10 + die), DiceType = (byte)table.Last,
            UseFreeCnt = (byte)hero.SavedToday<DailyRethrows>().Again,
        });
    }

    void Answer(Hero hero, CAB0C_tagCMDiceEx request)
    {
        var table = hero.Saved<DiceOnTable>();
        bool lies = table.Dice.Length > 0;
        switch ((DiceRequest)request.Type)
        {
            case DiceRequest.Throw when !lies && CanThrow(hero):
                table.Dice = [.. Enumerable.Range(0, DiceCount).Select(static _ => Die())];
                World.ReportActivity(hero, HeroActivity.ThrewDice);
                break;
            case DiceRequest.ThrowAgain when lies && table.Dice.Any(static die => die != Six) && hero.SavedToday<DailyRethrows>().Again < FreeThrows:
                table.Dice = [.. table.Dice.Select(static die => die == Six ? Six : Die())];
                hero.SavedToday<DailyRethrows>().Again++;
                break;
            case DiceRequest.Take when lies: Pay(hero, table); return;
            default: return;
        }
        table.Last = (DiceRequest)request.Type;
        SendResult(hero);
    }

    static bool CanThrow(Hero hero) =>
        ServerTables<DailyQuestConfig>.Get(DailyQuestType.WyTaiChi) is { } row && ServerTables<DailyQuestOpenTimeConfig>.Get(row.RelatedID) is { } day
        && hero.Level >= (ServerTables<FuncOpenLVConfig>.Get(row.UnLockFuncID)?.LimitLV ?? 0) && DailyQuests.Done(hero, row.RelatedID) < day.DayTimes;

    void Pay(Hero hero, DiceOnTable table)
    {
        int sixes = table.Dice.Count(static die => die == Six);
        (table.Dice, table.Last) = ([], DiceRequest.Take);
        if (Rewards.GetValueOrDefault(sixes) is { } price)
        {
            if (price.exp != "") World.Get<Experience>().AddExp(hero, GetExp(hero, price.exp));
            World.Get<Wallet>().Add(hero, Money.Copper, (uint)price.gold);
            if (price.item is [var item, var count]) World.Get<Mail>().GiveOrMail(hero, item, count);
        }
        World.ReportActivity(hero, HeroActivity.ThrewSixes, sixes);
        SendResult(hero);
        hero.Send(new HAB23_tagMCDiceAward { AwardCnt = (byte)sixes });
    }

    static uint GetExp(Hero hero, string formula)
    {
        var sum = new Equation();
        sum.AddKeyValue("reExp", ServerTables<PlayerLVConfig>.Get(hero.Level)?.ReExp ?? 0);
        return (uint)sum.Eval<double>(formula);
    }
}
