/// <summary>The boss of a realm falls once more for all to see.</summary>
public partial class RealmBossShow
{
    [StandIn("Dungeons/Bosses/Realm")] public static void Open(int realmLevel) { }
}
