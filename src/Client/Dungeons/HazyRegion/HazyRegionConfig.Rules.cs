// What both sides reckon alike.
public partial class HazyRegionConfig
{
    /// <summary>Guests look at one thing each before they go on with their story.</summary>
    public const int Level = 1, Realm = 2, Strength = 3, Luck = 4;

    /// <summary>Why the door stays shut, as the notices "OpenHazyRegionError_" count; 0 opens it.</summary>
    public static int WhyShut(bool itsTime, int opened, int allowed, int points, int price, bool inDungeon) =>
        !itsTime ? 1 : opened >= allowed ? 2 : points < price ? 3 : inDungeon ? 4 : 0;

    /// <summary>Which part of his story a guest tells: the next one only to somebody who has come so far.</summary>
    public static int PartFor(int next, long has, long asks) => has >= asks ? next : 0;

    public int AsksFor => incidentType == Adventure ? lineId : 0;
}
