namespace PracticeWorld.Features;

/// <summary>Takes gift codes: each hero may use a code once. What it brings comes by letter.</summary>
sealed class Coupons : Feature
{
    sealed class Owned { public HashSet<string> Used = []; }

    static readonly Dictionary<string, Gift[]> codes = new(StringComparer.OrdinalIgnoreCase) { ["BELL"] = [new(1801, 2)], ["CARP"] = [new(953)] };

    [Page("/Coupon/CouponCode.php")]
    internal string Take(WebQuestion ask)
    {
        if (World.Heroes.FirstOrDefault(hero => hero.Name == ask["roleid"]) is { } hero && codes.TryGetValue(ask["code"], out var gifts)
            && hero.Keep<Owned>().Used.Add(ask["code"].ToUpperInvariant()))
            World.Get<Post>().Send(hero, "CodeRewardMail", gifts);
        return "{}";
    }
}
