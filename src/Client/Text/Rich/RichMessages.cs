/// <summary>Asks for a piece that somebody showed in the chat.</summary>
[Wrapped(0x1801)]
public class CA905_tagCGQueryNotifyEquipDetailInfo : GameNetPackBasic
{
    [Chars(40)] public string ItemGUID;
}
