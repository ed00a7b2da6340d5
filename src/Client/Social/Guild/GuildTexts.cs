using Vexal.UI;

/// <summary>Texts and icons that several guild lists use.</summary>
static class GuildTexts
{
    /// <summary>Name of a duty: 0 member, 1 elite, 2 deputy, 3 leader.</summary>
    internal static string GetDutyName(int duty) => Language.Get(GetDutyKey(duty));
    internal static string GetDutyKey(int duty) => $"L102{duty + 1}";

    internal static void ShowRealm(ImageEx image, int realm)
    {
        var row = realm != 0 ? RealmConfig.Get(realm) : null;
        image.SetActive(row is not null);
        if (row is not null) image.SetSprite(row.Img);
    }
}
