// Pets.

/// <summary>The pet at this place of its pack goes with the hero.</summary>
public class C1603_tagCPetStateChange : GameNetPackBasic
{
    [DWORD] public uint PetID;
    [BYTE] public byte State;
}
