namespace PracticeWorld.Features;

// Simulated players from the other server.
sealed partial class CrossServerBosses
{
    CrossServerNpcs Npcs => field ??= new(World,
        new(9301, "Ines of the Brown River", 1, 118, [11921, 11922, 11923, 11924], PlaceAt((160, 84))),
        new(9302, "Quiet Bo", 2, 126, [12921, 12922, 12924], PlaceAt((70, 84))),
        new(9303, "Captain Both", 1, 134, [11921, 11922, 11924], PlaceAt((118, 174))),
        new(9304, "Wen Who Rows", 2, 109, [12921, 12923, 12924], PlaceAt((184, 88))));
}
