/// <summary>Records about matches between servers that this client neither hears nor sends.</summary>
public static class SilentRecordsC0
{
    public class HC001_tagPetDead : GameNetPackBasic
    {
        [DWORD] public int PetId;
    }
}
