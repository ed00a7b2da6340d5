public class C0105_tagCCreateRole : GameNetPackBasic
{
    [Chars(23)] public string Name;
    [BYTE] public byte Sex;
    [DWORD] public uint Hair, HairColor, Face, FacePic;
    [BYTE] public byte PlayerType, Job;
}
