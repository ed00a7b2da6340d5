/// <summary>Asks the server to look for payments that have arrived.</summary>
[Wrapped(0x03FE)] public class CA806_tagCMQueryRecharge : GameNetPackBasic;
