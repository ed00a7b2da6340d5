/// <summary>Records with the commands 0xC000 to 0xC0FF, about pets. They exist in the protocol, but no feature of this client uses them.</summary>
public static class UnusedRecordsC0
{
    public class HC001_tagPetDead : GameNetPackBasic
    {
        [DWORD] public int PetId;
    }
}
