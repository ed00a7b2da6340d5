namespace PracticeWorld.Features;

/// <summary>
/// Gift codes. Each hero can use a code once and gets its items by mail. The client doesn't read the reply, so a notice says why a code is refused.
/// </summary>
sealed class Coupons : Feature
{
    sealed class HeroData { public HashSet<string> Used = []; }

    static readonly Dictionary<string, Gift[]> codes = new(StringComparer.OrdinalIgnoreCase) { ["BELL"] = [new(1801, 2)], ["CARP"] = [new(953)] };

    [Page("/Coupon/CouponCode.php")]
    internal string UseCode(WebServiceRequest request)
    {
        if (World.Heroes.FirstOrDefault(hero => hero.Name == request["roleid"]) is not { } hero) return "{}";
        if (!codes.TryGetValue(request["code"], out var gifts)) Notices.Send(hero, "Code_Unknown");
        else if (!hero.Saved<HeroData>().Used.Add(request["code"].ToUpperInvariant())) Notices.Send(hero, "Code_Used");
        else World.Get<Mail>().Send(hero, "CodeRewardMail", gifts);
        return "{}";
    }
}
