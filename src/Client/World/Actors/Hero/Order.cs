/// <summary>The kinds of orders: stay, walk to a position or to an NPC, or hunt monsters.</summary>
internal enum OrderKind { Stay, GoToPlace, GoToNpc, Hunt }

/// <summary>
/// The hero's order, and who wants it. It stays until it is done or until another one replaces it. An attack on a single enemy isn't an order of its
/// own, see <see cref="HeroAI_KillUntilDie"/>.
/// </summary>
/// <param name="IsByPlayer">True if the player himself has sent the hero there. Quests don't lead him away then.</param>
/// <param name="Npc">The NPC to whom he walks, or the kind of monsters that he hunts; 0 for all.</param>
/// <param name="Map">The map of the position, or the one on which he hunts.</param>
/// <param name="Line">The line on which the position is.</param>
internal readonly record struct Order(OrderKind Kind, bool IsByPlayer, int Npc = 0, int Map = 0, Vector3 Place = default, byte Line = Order.AnyLine)
{
    internal const byte AnyLine = 255;

    internal bool IsTrip => Kind is OrderKind.GoToPlace or OrderKind.GoToNpc;

    /// <summary>For the log.</summary>
    public override string ToString() =>
        $"{Kind}{(Kind == OrderKind.GoToPlace ? $" {Place:0} on {Map}" : Npc != 0 ? $" {Npc}" : "")}{(IsByPlayer ? " by the player" : "")}";
}
