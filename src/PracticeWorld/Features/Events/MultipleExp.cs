namespace PracticeWorld.Features;

/// <summary>At certain hours monsters give twice the experience.</summary>
sealed class MultipleExp() : Campaign(Operation.MultipleExp, 20)
{
    const int Times = 2;

    /// <summary>Factor for the experience that the hero gets from monsters.</summary>
    internal int GetExpFactor(Hero hero) => IsOnFor(hero) ? Times : 1;

    internal override GameNetPackBasic CreateRecord(Hero hero, CampaignDays span) => new HAC06_tagGCMultiExpRateInfo
    {
        StartDate = span.From, EndtDate = span.To, LimitLV = span.LimitLV, AddExpRate = (Times - 1) * OperationMultiExp.NormalFactor,
        ActivityTime = span.EachSlot(static (from, to) => new HAC06_tagGCMultiExpRateInfo.tagGCMultiExpRateTime { StartTime = from, EndtTime = to }),
    };
}

/// <summary>Activity points give twice as many realm points, up to a limit.</summary>
sealed class MultipleRealmPoint() : Campaign(Operation.MultipRealmPoint, 60, Morning)
{
    const int Times = 2, MaxExtraPoints = 300;

    sealed class HeroData
    {
        public DateTime? Since;
        public int Points;
    }

    /// <summary>The additional realm points for these activity points.</summary>
    internal int TakeExtraPoints(Hero hero, int points)
    {
        if (!IsOnFor(hero)) return 0;
        var data = GetData(hero);
        int extraPoints = Math.Clamp(MaxExtraPoints - data.Points, 0, points * (Times - 1));
        data.Points += extraPoints;
        return extraPoints;
    }

    /// <summary>How many additional points the hero has received during this campaign.</summary>
    internal int GetExtraPoints(Hero hero) => GetData(hero).Points;

    HeroData GetData(Hero hero)
    {
        var (data, first) = (hero.Saved<HeroData>(), CurrentRun.First);
        if (data.Since != first) (data.Since, data.Points) = (first, 0);
        return data;
    }

    internal override GameNetPackBasic CreateRecord(Hero hero, CampaignDays span) => new HAC0A_tagGCMultiRealmPointInfo
    {
        StartDate = span.From, EndtDate = span.To, LimitLV = span.LimitLV, Multiple = Times, LimitPoint = MaxExtraPoints,
    };
}
