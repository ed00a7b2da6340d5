/// <summary>Sent after the player has verified his identity. Adult is 1 for an adult.</summary>
[Wrapped(0x03FE)]
public class CA103_tagCMAdult : GameNetPackBasic
{
    [BYTE] public byte Adult;
}
