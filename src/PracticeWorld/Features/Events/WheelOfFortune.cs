namespace PracticeWorld.Features;

/// <summary>The wheel of fortune costs diamonds and pays diamonds. The daily number of turns depends on the VIP rank.</summary>
sealed class WheelOfFortune : Feature
{
    sealed class DailyTurns { public int Turns; }

    static FuncConfigConfig? Rule => ServerTables<FuncConfigConfig>.Get("BindJadeWheelCfg");

    public override void OnLogin(Hero hero) => SendResult(hero, 0);
    public override void OnNewDay(Hero hero) => SendResult(hero, 0);

    static void SendResult(Hero hero, int field) =>
        hero.Send(new HA324_tagMCBindJadeWheelResult { Index = (byte)field, Cnt = (byte)hero.SavedToday<DailyTurns>().Turns });

    void Answer(Hero hero, CA517_tagCMStartBindJadeWheel request)
    {
        var (today, fields, price) = (hero.SavedToday<DailyTurns>(), AngleClass.Read(Rule), Numbers.ReadOr<uint>(Rule?.Numerical1));
        if (!Functions.IsOpen(hero, FuncIds.Wheel) || today.Turns >= Vip.GetPrivilege(hero, (int)VipPrivilegeType.BindJadeWheel)) return;
        float angle = Chance.Float(0, 360);
        int wonIndex = Array.FindIndex(fields, field => field.Contains(angle));
        if (wonIndex < 0 || !World.Get<Wallet>().Pay(hero, Money.Diamonds, price)) return;
        today.Turns++;
        World.Get<Wallet>().Add(hero, Money.Diamonds, (uint)fields[wonIndex].Diamonds);
        SendResult(hero, wonIndex + 1);
        if (fields[wonIndex].Diamonds - price >= ServerTables.Number("BindJadeWheelNotice"))
            World.Get<Notices>().SendToAll("BindJadeNotice", hero.Name, $"{fields[wonIndex].Diamonds}");
        World.ReportActivity(hero, HeroActivity.DrewPrize);
    }
}
