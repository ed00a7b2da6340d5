/// <summary>Requests the details of an item that a player has linked in the chat.</summary>
[Wrapped(0x1801)]
public class CA905_tagCGQueryNotifyEquipDetailInfo : GameNetPackBasic
{
    [Chars(40)] public string ItemGUID;
}
