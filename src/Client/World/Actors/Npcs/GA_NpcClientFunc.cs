/// <summary>Somebody to talk to whom only this client knows: the server has no word in it.</summary>
public partial class GA_NpcClientFunc : GActorNpcNoFight;
