/// <summary>A monster that this client plays.</summary>
public partial class GA_NpcClientFightNorm : GActorNpcFight;
