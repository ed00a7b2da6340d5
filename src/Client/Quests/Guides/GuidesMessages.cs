/// <summary>Mark a guide complete (1) or not (0).</summary>
[Wrapped(0x03FE)]
public class CA222_tagCMSetGuideOK : GameNetPackBasic
{
    [BYTE] public byte GuideIndex, IsOK;
}
