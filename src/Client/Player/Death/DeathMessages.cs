public class C0305_tagCCliectReborn : GameNetPackBasic
{
    [BYTE] public byte Type, MoneyType;
}
