namespace PracticeWorld.Features;

/// <summary>Saves which push notifications a player wants, and his quiet hours.</summary>
sealed class PushSettings : Feature
{
    const int MaxHoursLength = 20;

    sealed class HeroData
    {
        public uint Switches;
        public string Hours = "23:00-07:00";
    }

    public override void OnLogin(Hero hero)
    {
        var data = hero.Saved<HeroData>();
        hero.Send(new HB202_tagMCPushNotificationsSetting { OnoffBit = data.Switches, TimeStr = data.Hours });
    }

    void Answer(Hero hero, CB205_tagCMPushNotificationsSetting request)
    {
        var data = hero.Saved<HeroData>();
        data.Switches = request.OnoffBit;
        if (UIHelper.ServerStringTrim(request.TimeStr) is { Length: > 0 and <= MaxHoursLength } hours) data.Hours = hours;
    }
}
