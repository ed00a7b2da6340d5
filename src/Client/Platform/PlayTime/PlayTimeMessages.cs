/// <summary>The player has proved who he is; 1 for an adult.</summary>
[Wrapped(0x03FE)]
public class CA103_tagCMAdult : GameNetPackBasic
{
    [BYTE] public byte Adult;
}
