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
        var owned = hero.Saved<HeroData>();
        hero.Send(new HB202_tagMCPushNotificationsSetting { OnoffBit = owned.Switches, TimeStr = owned.Hours });
    }

    void Answer(Hero hero, CB205_tagCMPushNotificationsSetting request)
    {
        var owned = hero.Saved<HeroData>();
        owned.Switches = request.OnoffBit;
        if (UIHelper.ServerStringTrim(request.TimeStr) is { Length: > 0 and <= MaxHoursLength } hours) owned.Hours = hours;
    }
}
