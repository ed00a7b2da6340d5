/// <summary>Asks the server to check for new payments.</summary>
[Wrapped(0x03FE)] public class CA806_tagCMQueryRecharge : GameNetPackBasic;
