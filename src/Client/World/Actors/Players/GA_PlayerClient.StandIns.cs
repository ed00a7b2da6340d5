/// <summary>A player whom this client makes up.</summary>
[StandIn("players whom the client makes up")] public partial class GA_PlayerClient : GActorPlayerBase;
